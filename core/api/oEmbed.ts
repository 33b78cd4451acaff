import { encodeComponent } from './apiPath';

const FRAME_SOURCE = /<iframe\s(?:[^>]*?\s)?src\s*=\s*(["'])([^"'\s<>]+)\1/i;

/**
 * The address of the player that a provider embeds for a video. Nothing else of its markup is taken,
 * and the provider is told nothing of who asks.
 */
export async function findPlayerPage(endpoint: string, video: string, signal?: AbortSignal) {
  if (!endpoint) return undefined;
  const question = `${endpoint}?url=${encodeComponent(video)}`;
  const answer = await fetch(question, { credentials: 'omit', signal });
  const { html } = (await answer.json()) as { html?: unknown };
  const page = FRAME_SOURCE.exec(String(html))?.[2]?.replaceAll('&amp;', '&');
  // The local platform stands in for the providers, and has no certificate.
  const isSafe = page?.startsWith('https://') || page?.startsWith(`${new URL(endpoint).origin}/`);
  return isSafe ? page : undefined;
}
