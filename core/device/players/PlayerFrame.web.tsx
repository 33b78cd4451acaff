import type { PlayerFrameProps } from './PlayerFrame';

/** Players need their own storage; a page of the app's origin would reach the app with it. */
function isOutside(uri: string): boolean {
  return /^https?:\/\//i.test(uri) && URL.canParse(uri) && new URL(uri).origin !== location.origin;
}

export function PlayerFrame({ source, title, autoPlay, onEnd }: PlayerFrameProps) {
  const src = 'uri' in source && isOutside(source.uri) ? source.uri : undefined;
  return (
    <iframe
      src={src}
      srcDoc={'html' in source ? source.html : undefined}
      title={title}
      sandbox={`allow-scripts allow-popups allow-presentation${src ? ' allow-same-origin' : ''}`}
      allow={`fullscreen *; encrypted-media; picture-in-picture${autoPlay ? '; autoplay *' : ''}`}
      referrerPolicy="strict-origin"
      onLoad={() => onEnd?.()}
      style={{ flex: 1, width: '100%', minHeight: 0, border: 'none' }}
    />
  );
}
