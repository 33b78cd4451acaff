/** What Node.js has and the phones' Hermes has not. `tsc` lets a use pass: here it fails. */
export const HERMES_LACKS = [
  'Array.fromAsync',
  'Array.prototype.toSorted',
  'ArrayBuffer.prototype.resize',
  'ArrayBuffer.prototype.transfer',
  'ArrayBuffer.prototype.transferToFixedLength',
  'JSON.isRawJSON',
  'JSON.rawJSON',
  'Math.f16round',
  'RegExp.escape',
  'globalThis.AsyncDisposableStack',
  'globalThis.Atomics',
  'globalThis.DisposableStack',
  'globalThis.Float16Array',
  'globalThis.SharedArrayBuffer',
  'globalThis.SuppressedError',
  'globalThis.WebAssembly',
];
