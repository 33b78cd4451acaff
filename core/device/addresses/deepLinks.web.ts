/** A page always has an address of its own; only one given with `?link=` counts as opening the app. */
export async function getOpeningUrl(): Promise<string | null> {
  return new URLSearchParams(window.location.search).get('link');
}

export function onUrl(_listener: (url: string) => void) {
  return () => undefined;
}
