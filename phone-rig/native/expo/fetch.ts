/*
 * Gives Expo's `fetch` its native request and response. The response is made first and handed to
 * the request, whose `start` sends the call and then fills that response for the getters to read.
 * The body comes whole, so `startStreaming` returns all of it at once.
 */
import type { HttpAnswer } from '../../protocol.ts';
import { fromBase64, toBase64 } from '../bytes.ts';
import { send } from '../network.ts';
import { SharedObject } from './objects.ts';

class NativeResponse extends SharedObject {
  answer: HttpAnswer & { url: string } = { url: '', status: 0, headers: [], text: '', base64: '' };
  get _rawHeaders() {
    return this.answer.headers;
  }
  get status() {
    return this.answer.status;
  }
  get statusText() {
    return '';
  }
  get url() {
    return this.answer.url;
  }
  get redirected() {
    return false;
  }
  async text() {
    return this.answer.text;
  }
  async arrayBuffer() {
    return fromBase64(this.answer.base64).buffer;
  }
  async startStreaming() {
    return fromBase64(this.answer.base64);
  }
  cancelStreaming() {}
}

type Init = { method: string; headers: [string, string][] };

class NativeRequest extends SharedObject {
  response: NativeResponse;
  constructor(response: NativeResponse) {
    super();
    this.response = response;
  }
  async start(url: string, { method, headers }: Init, body: Uint8Array | null) {
    // `flat` lists names and values together, so a number in either place throws before anything
    // is sent.
    if (headers.flat().some((each) => typeof each !== 'string')) {
      throw new Error('A header is no text');
    }
    // A null body stays undefined, while an empty array is truthy and becomes an empty string.
    const answer = await send({ url, method, headers, base64: body ? toBase64(body) : undefined });
    this.response.answer = { url, ...answer };
  }
  cancel() {}
}

export const fetchModule = { NativeRequest, NativeResponse };
