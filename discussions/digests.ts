// A phone's own digests answer later; the id of a room is needed at once.

type Mix = (state: Int32Array, block: number[]) => Iterable<number>;

const rotateRight = (word: number, bits: number) => (word >>> bits) | (word << (32 - bits));

/** What SHA-1 and SHA-256 share: padding, blocks of sixteen words, and the sum after each. */
function digest(bytes: Uint8Array, start: number[], mix: Mix): Uint8Array {
  // Nine bytes are the least that padding adds: the 0x80 marker and an eight-byte length. So 55
  // bytes still fit one block of 64, while 56 need two, 128 bytes.
  const padded = new Uint8Array(Math.ceil((bytes.length + 9) / 64) * 64);
  const view = new DataView(padded.buffer);
  padded.set(bytes);
  padded[bytes.length] = 0x80;
  // The length counts bits, big-endian, in the last four bytes. The four before them stay zero,
  // which holds for input shorter than 2 ** 29 bytes.
  view.setUint32(padded.length - 4, bytes.length * 8);

  let state = Int32Array.from(start);
  for (let offset = 0; offset < padded.length; offset += 64) {
    const block = Array.from({ length: 16 }, (_, index) => view.getInt32(offset + index * 4));
    const mixed = [...mix(state, block)];
    // Mapping an Int32Array gives another one, so each sum wraps to 32 bits as it is stored.
    state = state.map((word, index) => word + (mixed[index] ?? 0));
  }
  // Storing into a Uint8Array keeps the low eight bits, so the shifted words need no mask. The
  // highest byte comes first.
  return Uint8Array.from([...state].flatMap((word) => [word >> 24, word >> 16, word >> 8, word]));
}

export function sha1(bytes: Uint8Array): Uint8Array {
  const start = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0];
  return digest(bytes, start, ([a = 0, b = 0, c = 0, d = 0, e = 0], words) => {
    for (let round = 0; round < 80; round += 1) {
      const back = (steps: number) => words[round - steps] ?? 0;
      // Turning right by 31 is turning left by 1. The schedule grows in place from 16 to 80 words,
      // which is possible because each block arrives as a fresh array.
      if (round >= 16) words.push(rotateRight(back(3) ^ back(8) ^ back(14) ^ back(16), 31));
      // All four are worked out in each round, and the round picks one: round 45 gives index 2.
      const stirred = [
        ((b & c) | (~b & d)) + 0x5a827999,
        (b ^ c ^ d) + 0x6ed9eba1,
        ((b & c) | (b & d) | (c & d)) + 0x8f1bbcdc,
        (b ^ c ^ d) + 0xca62c1d6,
      ][Math.floor(round / 20)];
      const next = (rotateRight(a, 27) + (stirred ?? 0) + e + back(0)) | 0;
      [a, b, c, d, e] = [next, a, rotateRight(b, 2), c, d];
    }
    return [a, b, c, d, e];
  });
}

function firstPrimes(count: number) {
  const primes: number[] = [];
  for (let number = 2; primes.length < count; number += 1) {
    // For 2 the list is still empty, so the test passes and 2 becomes the first prime.
    if (primes.every((prime) => number % prime !== 0)) primes.push(number);
  }
  return primes;
}

/**
 * The first 32 bits after the point, as a signed word: the root of 2 is 1.41421356…, and its
 * fraction times 2 ** 32 is cut to 0x6a09e667. Fractions from one half up come out negative, with
 * the same bits.
 */
const fractionBits = (root: number) => ((root % 1) * 2 ** 32) | 0;

export function sha256(bytes: Uint8Array): Uint8Array {
  const start = firstPrimes(8).map((prime) => fractionBits(Math.sqrt(prime)));
  const constants = firstPrimes(64).map((prime) => fractionBits(Math.cbrt(prime)));
  return digest(bytes, start, ([a = 0, b = 0, c = 0, d = 0, e = 0, f = 0, g = 0, h = 0], words) => {
    for (const [round, constant] of constants.entries()) {
      const back = (steps: number) => words[round - steps] ?? 0;
      if (round >= 16) {
        const far = rotateRight(back(15), 7) ^ rotateRight(back(15), 18) ^ (back(15) >>> 3);
        const near = rotateRight(back(2), 17) ^ rotateRight(back(2), 19) ^ (back(2) >>> 10);
        words.push((back(16) + far + back(7) + near) | 0);
      }
      const ofE = rotateRight(e, 6) ^ rotateRight(e, 11) ^ rotateRight(e, 25);
      const ofA = rotateRight(a, 2) ^ rotateRight(a, 13) ^ rotateRight(a, 22);
      // Left unwrapped here: a few 32-bit terms add up exactly in a double, and `| 0` cuts the
      // sums when they enter the state below.
      const first = h + ofE + ((e & f) ^ (~e & g)) + constant + back(0);
      const second = ofA + ((a & b) ^ (a & c) ^ (b & c));
      [a, b, c, d, e, f, g, h] = [(first + second) | 0, a, b, c, (d + first) | 0, e, f, g];
    }
    return [a, b, c, d, e, f, g, h];
  });
}
