/*
 * Builds the engines that parse HTML and resolve its styles, and keeps them for reuse. The colours
 * are worked into an engine's base, tag and class styles, so each pair of them needs its own.
 * Readers that only want the tree share the black one.
 */
import {
  HTMLContentModel,
  HTMLElementModel,
  TRenderEngine,
  type TRenderEngineOptions,
} from '@native-html/transient-render-engine';
import { classes, TEXT_FONT_SIZE, tags } from './tagStyles';

const model = (tagName: string, contentModel: HTMLContentModel.block | HTMLContentModel.textual) =>
  HTMLElementModel.fromCustomModel({ tagName, contentModel });

const BLOCKS = ['caption', 'center', 'details', 'iframe', 'progress', 'summary'];

/**
 * Style attributes in a text can't set these three; the rich text works out its own line height.
 */
const OPTIONS: TRenderEngineOptions = {
  cssProcessorConfig: { inlinePropertiesBlacklist: ['fontFamily', 'lineHeight', 'aspectRatio'] },
  // The known models come first, so that those given here win for the same tag.
  customizeHTMLModels: (known) => ({
    ...known,
    ...Object.fromEntries(BLOCKS.map((tag) => [tag, model(tag, HTMLContentModel.block)])),
    font: model('font', HTMLContentModel.textual),
  }),
};

const engines = new Map<string, TRenderEngine>();

/** What parses HTML and works out its styles, for links in one colour and text in another. */
export function getEngine(accent: string, textColor: string): TRenderEngine {
  // The order counts: links first, then text.
  const key = `${accent} ${textColor}`;
  const engine =
    engines.get(key) ??
    new TRenderEngine({
      ...OPTIONS,
      stylesConfig: {
        baseStyle: { color: textColor, fontSize: TEXT_FONT_SIZE },
        tagsStyles: tags(accent),
        classesStyles: classes(accent),
        enableUserAgentStyles: true,
        enableCSSInlineProcessing: true,
      },
    });
  engines.set(key, engine);
  return engine;
}

/** For those who read HTML without drawing it. */
export const parseHtml = (html: string) => getEngine('black', 'black').parseDocument(html);
