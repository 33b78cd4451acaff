/*
 * Checks both digests against node:crypto for every length from 0 to 199 bytes, so padding that
 * needs an extra block is covered.
 */
import { createHash } from 'node:crypto';
import { sha1, sha256 } from './digests';

test.each([
  ['sha1', sha1],
  ['sha256', sha256],
])("%s is Node.js's, on both sides of every block's edge", (name, digest) => {
  for (let length = 0; length < 200; length += 1) {
    const bytes = Uint8Array.from({ length }, (_, index) => index * 131 + length);
    expect(Buffer.from(digest(bytes))).toEqual(createHash(name).update(bytes).digest());
  }
});
