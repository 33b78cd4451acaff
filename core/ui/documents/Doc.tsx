/*
 * Draws an attached document as a row that opens it when pressed and shows a percentage and a
 * spinner while it downloads. The press goes to `useFilePreview`, and the progress comes back from
 * the shared file cache. Both must get the same file and session id, because the cache finds its
 * entry by session id, path and title.
 */
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_S } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { extensionOf, getFileIcon } from '../files';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { useDownloadProgress } from './fileCache';
import { useFilePreview } from './useFilePreview';

/** A file that is attached to a post, a comment, an article or a profile. */
export type AttachedDocument = {
  id?: number | string;
  title?: string;
  path?: string;
  /** Shown in place of the title. */
  shortname?: string;
  filename?: string;
};

export type DocProps = {
  doc: AttachedDocument;
  style?: StyleProp<ViewStyle>;
  /** Its colour is the glyph's too. */
  fileNameStyle?: StyleProp<TextStyle>;
  icon?: { name: string };
  iconSize?: number;
  disabled?: boolean;
};

export function Doc({ doc, style, fileNameStyle, icon, iconSize = 27, disabled }: DocProps) {
  const file = { title: doc.title ?? '', path: doc.path ?? '' };
  // A number and its text name the same session: 7 and '7' both give '7'.
  const sessionId = String(doc.id ?? '');
  const { open } = useFilePreview(sessionId);
  const progress = useDownloadProgress(file, sessionId);
  // A download starts at 0, which is falsy, so only undefined means idle. At 0% the row is already
  // disabled.
  const isBusy = progress !== undefined;
  // The style may be a nested array, so it is flattened before its colour is read. Without a
  // colour, the glyph and the percentage fall back to their own defaults.
  const color = StyleSheet.flatten(fileNameStyle)?.color as string | undefined;
  // An empty short name falls back to the title as well. The icon goes by the title regardless:
  // "Plan" for "plan.pdf" still gets the PDF icon.
  const label = doc.shortname || file.title;
  return (
    <Touchable
      aria-label={label}
      aria-busy={isBusy}
      disabled={disabled || isBusy || !file.path}
      onPress={() => open(file)}
      style={[styles.row, style]}
    >
      <KvIcon
        name={icon?.name ?? getFileIcon(extensionOf(file.title)).name}
        size={iconSize}
        color={color ?? COLOR_GREY_NIGHT}
      />
      <KvText numberOfLines={1} ellipsizeMode="middle" style={[styles.name, fileNameStyle]}>
        {label}
      </KvText>
      {isBusy && (
        <>
          <KvText style={[styles.percent, !!color && { color }]}>{progress}%</KvText>
          <ActivityIndicator size={14} color={color ?? COLOR_GREY_NIGHT} />
        </>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S, minHeight: 44 },
  name: { flexGrow: 1, flexShrink: 1 },
  percent: { fontSize: 13, color: COLOR_BLACK_LIGHT },
});
