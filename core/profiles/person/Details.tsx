import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { ProfileItemType } from '../../tables/profileItems';
import type { MiniProfileCustomField } from '../../tables/profiles';
import { SPACING_M, SPACING_S, SPACING_XS } from '../../theme/theme';
import { Doc } from '../../ui/documents/Doc';
import { getBasename, splitFileName } from '../../ui/files';
import { KvText } from '../../ui/KvText';
import { Tag } from '../../ui/Tag';
import { isOn, isSwitch } from '../switches';
import { Section } from './Section';

type Props = { customFields: [key: string, field: MiniProfileCustomField][] };

const FILE_ICON = { name: 'file-pages' };

/** The phone's viewer tells a file's kind by its name's extension. */
function toDocument(name: string, path: string) {
  // The query and the fragment are cut off first, or they would end up in the extension. A field
  // named "Resume" with the path `/files/cv.pdf?v=2` is reduced to `cv.pdf`, has the extension
  // `pdf` and gets the title "Resume.pdf", while `shortname` stays "Resume". Without an extension
  // the title is the bare name.
  const { ext } = splitFileName(getBasename(path.replace(/[?#].*/s, '')) ?? '');
  return { path, shortname: name, title: ext ? `${name}.${ext}` : name };
}

/** What a person has filled in of an organization's or a sphere's own fields. */
export function Details({ customFields }: Props) {
  const { t } = useTranslationContext();
  // These fields are kept even when they have no value, and then show their name over an empty
  // line.
  const others = customFields.filter(([, { type }]) => type !== ProfileItemType.FILE);
  // A file field without a value is dropped, since there would be no path to open. If none is
  // left, the heading goes too.
  const files = customFields.filter(
    ([, { type, value }]) => type === ProfileItemType.FILE && value,
  );
  return (
    <ScrollView>
      {others.map(([key, field]) => (
        <Section key={key} name={field.name}>
          <Value {...field} />
        </Section>
      ))}
      {files.length > 0 && (
        <Section name={t('profile-files')}>
          {files.map(([key, { name, value }]) => (
            <Doc key={key} doc={toDocument(name, String(value))} icon={FILE_ICON} />
          ))}
        </Section>
      )}
    </ScrollView>
  );
}

/**
 * An array becomes tags if the type's name contains "list" or "select". Values are turned into
 * strings and repeated ones dropped, because the label is the React key: a, b, a gives two tags.
 */
function Value({ type, value }: MiniProfileCustomField) {
  const { t } = useTranslationContext();
  if (Array.isArray(value) && /list|select/.test(type)) {
    return (
      <View style={styles.list}>
        {[...new Set(value.map(String))].map((label) => (
          <Tag key={label} label={label} tagStyle={styles.tag} />
        ))}
      </View>
    );
  }
  // A switch reads as yes for 1 or true, as number, boolean or text, and as no for the rest, a
  // missing value included. Other values are wrapped in an array and flattened, so 5 gives "5", an
  // array of a and b gives "a, b", and null gives an empty text.
  const text = isSwitch(type) ? t(isOn(value) ? 'yes' : 'no') : [value ?? ''].flat().join(', ');
  return (
    <KvText selectable style={styles.text}>
      {text}
    </KvText>
  );
}

const styles = StyleSheet.create({
  text: { paddingVertical: SPACING_M, lineHeight: 20 },
  list: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: SPACING_S,
    paddingTop: SPACING_XS,
    paddingBottom: SPACING_M,
  },
  tag: { justifyContent: 'center', minHeight: 25, maxWidth: '100%' },
});
