/*
 * Shows an address or a text of HTML in an iframe, limited by `frameRights`.
 */
import { frameRights } from './framedPage';
import type { PlayerFrameProps } from './PlayerFrame';

export function PlayerFrame({ source, title, autoPlay, onEnd }: PlayerFrameProps) {
  const page = 'uri' in source ? { src: source.uri } : { srcDoc: source.html };
  // `allow` is taken out because autoplay may have to be added to it; the other rights go in
  // unchanged.
  const { allow, ...rights } = frameRights(page.src ?? '', location.origin);
  return (
    <iframe
      {...page}
      {...rights}
      allow={autoPlay ? `${allow}; autoplay *` : allow}
      title={title}
      onLoad={() => onEnd?.()}
      style={{ flex: 1, width: '100%', minHeight: 0, border: 'none' }}
    />
  );
}
