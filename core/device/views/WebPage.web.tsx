import type { WebPageProps } from './WebPage';

export type { WebPageProps };

/** A frame that can't reach the app. It tells neither its progress nor where its links lead. */
export function WebPage({ uri, onEnd }: WebPageProps) {
  return (
    <iframe
      src={uri}
      title={uri}
      sandbox="allow-scripts allow-forms allow-popups"
      referrerPolicy="no-referrer"
      onLoad={() => onEnd()}
      style={{ flex: 1, border: 'none' }}
    />
  );
}
