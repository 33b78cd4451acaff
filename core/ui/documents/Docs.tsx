/*
 * Renders attached documents as `Doc` rows in the order given, and nothing for an empty list. The
 * position in each key keeps two documents with the same filename apart.
 */
import { StyleSheet } from 'react-native';
import { COLOR_GREY_BG, SPACING_S, SPACING_XXS } from '../../theme/theme';
import { type AttachedDocument, Doc, type DocProps } from './Doc';

type Props = Pick<DocProps, 'style' | 'fileNameStyle'> & { docs: readonly AttachedDocument[] };

/**
 * A given `style` replaces the default row look altogether instead of adding to it.
 */
export function Docs({ docs, style = styles.row, fileNameStyle }: Props) {
  return docs.map((doc, position) => (
    <Doc
      // biome-ignore lint/suspicious/noArrayIndexKey: documents may have no id, and one name
      key={`DOC_${doc.filename}_${position}`}
      doc={doc}
      style={style}
      fileNameStyle={fileNameStyle}
    />
  ));
}

const styles = StyleSheet.create({
  row: {
    marginVertical: SPACING_XXS,
    paddingHorizontal: SPACING_S,
    borderRadius: 6,
    backgroundColor: COLOR_GREY_BG,
  },
});
