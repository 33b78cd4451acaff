/*
 * Shows a document of the box as a row: a press hands the file to the preview, while the download
 * progress of that same file feeds the row, which takes no presses meanwhile.
 */
import { type FileData, useDownloadProgress } from '../../ui/documents/fileCache';
import { useFilePreview } from '../../ui/documents/useFilePreview';
import { extensionOf, getFileIcon } from '../../ui/files';
import { BoxRow } from './BoxRow';

export function BoxDocument({ file, externalId }: { file: FileData; externalId: string }) {
  const { open } = useFilePreview(externalId);
  const progress = useDownloadProgress(file, externalId);
  return (
    <BoxRow
      title={file.title}
      icon={getFileIcon(extensionOf(file.title)).name}
      progress={progress}
      onPress={() => open(file)}
    />
  );
}
