import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import type { Attachment } from '../attachments';
import { useProportions } from './proportions';
import { VideoThumbnail } from './VideoThumbnail';

/** Half as wide as the window, and half as high as wide until its first picture is drawn. */
export function DialogVideo({ attachment: { url, name } }: { attachment: Attachment }) {
  const width = useWindowDimensions().width / 2;
  // An echo names the uploaded video: the picture that is on the screen already stays.
  const [shownUrl] = useState(url);
  const { ratio = 0.5, onLoad } = useProportions(shownUrl);
  return (
    <VideoThumbnail
      url={url}
      pictureOf={shownUrl}
      filename={name}
      onLoad={onLoad}
      style={{ width, height: width * ratio, borderRadius: 8 }}
    />
  );
}
