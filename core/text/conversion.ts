import { isTestBuild } from '../config/nativeConfig';
import type { Translate } from '../i18n/TranslationProvider';
import { closeWithSession } from '../session/sessionClosers';
import { adjustElements } from './adjustments';
import { formatMarkers, ROLE_MENTION, toRoleMention } from './formatters';
import { getEngine } from './htmlEngine';
import { type ConverterEnv, markdownConverter } from './markdownConverter';
import { type RichNode, toRichText } from './richText';

declare global {
  /** How many texts the test build has converted. */
  var kelvaroTextConversions: number | undefined;
}

/** What the markers, the converter or the engine may take notice of: all but letters and their like. */
const MARKUP =
  /[^a-z\d\u00c0-\u024f\ud800-\udfff ,;.:!?'’"()%€«»…-]|[.:](?![ .]|$)|-(?![a-z\u00c0-\u024f])|^\d+[.)]|^ | {2}| $|^$/i;

/** Its blank sends it down the long road. */
const SAMPLE = ' a';

type Look = { accent: string; textColor: string; roles: readonly string[] };

/** Many more than a long scroll passes, comments included. */
const KEPT = 1000;

const converted = new Map<string, RichNode[]>();
closeWithSession(() => converted.clear());

/** A written text, ready to draw. One that comes back on screen unchanged isn't converted again. */
export function convertText(text: string, look: Look, t: Translate): RichNode[] {
  const roles = text.includes(ROLE_MENTION) ? look.roles : [];
  const key = `${JSON.stringify([look.accent, look.textColor, roles])}${text}`;
  const nodes =
    converted.get(key) ??
    (MARKUP.test(text) ? convert(text, { ...look, roles }, t) : setWords(text, look, t));
  // A map lists its keys in the order they came: the one unused for longest stands first.
  converted.delete(key);
  converted.set(key, nodes);
  if (converted.size > KEPT) converted.delete(converted.keys().next().value ?? key);
  return nodes;
}

/** Words alone look like any others: the sample's nodes, with another text in them. */
function setWords(text: string, look: Look, t: Translate): RichNode[] {
  const refill = (node: RichNode): RichNode =>
    'children' in node
      ? ({
          ...node,
          children: node.children.map((child) =>
            typeof child === 'string' ? text : refill(child),
          ),
        } as RichNode)
      : node;
  return convertText(SAMPLE, look, t).map(refill);
}

function convert(text: string, { accent, textColor, roles }: Look, t: Translate): RichNode[] {
  if (isTestBuild) globalThis.kelvaroTextConversions = (globalThis.kelvaroTextConversions ?? 0) + 1;
  const env: ConverterEnv = { roleMentions: roles.map(toRoleMention) };
  const html = markdownConverter
    .render(formatMarkers(text, roles, t), env)
    .replace(/\/a>\s<a/g, '/a>&shy; <a');
  const engine = getEngine(accent, textColor);
  const document = engine.parseDocument(html || '<p></p>');
  const undrawn = adjustElements(document, { ...env, tags: engine.getHTMLElementsModels() });
  const rest = `${undrawn}${env.unconverted ?? ''}`.trim();
  return toRichText(engine.buildTTreeFromDoc(document), rest);
}
