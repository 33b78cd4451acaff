import { useWindowDimensions } from 'react-native';
import { NativeConfig } from '../../config/nativeConfig';
import { getAbsoluteUrl } from '../links/absoluteUrl';
import { isInternalUrl } from '../links/platformLinks';
import type { ScreenProps } from '../routes/useClosing';
import { LocalVideoPlayer } from './LocalVideoPlayer';
import { VideoWebView } from './VideoWebView';
import { ViewerFrame } from './ViewerFrame';

export type VideoPreviewerRouteParams = { uri?: string };

export function VideoPreviewerModal({ route }: ScreenProps<VideoPreviewerRouteParams>) {
  const { width } = useWindowDimensions();
  const uri = getAbsoluteUrl(route.params.uri || 'file://');
  const isOwn = /^(file|blob):/.test(uri) || isInternalUrl(uri, NativeConfig.BASIC_URL);
  return (
    <ViewerFrame>
      {isOwn ? <LocalVideoPlayer uri={uri} /> : <VideoWebView url={uri} width={width} autoPlay />}
    </ViewerFrame>
  );
}
