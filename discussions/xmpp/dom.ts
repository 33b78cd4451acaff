import { DOMImplementation, DOMParser, onErrorStopParsing } from '@xmldom/xmldom';
import { Strophe } from 'strophe.js';

/**
 * A phone has no DOM, and its requests have no `responseXML`: strophe.js would drop every answer.
 * No global is left behind, since other libraries take a `document` for a browser.
 */
export function provideDom() {
  const { document } = globalThis;
  Object.assign(globalThis, { document: { implementation: new DOMImplementation() } });
  // It asks once for the document that it builds stanzas in, and keeps it.
  Strophe.xmlGenerator();
  if (document) globalThis.document = document;
  else Reflect.deleteProperty(globalThis, 'document');

  const parser = new DOMParser({
    locator: false,
    onError: onErrorStopParsing,
    // Its default would also rewrite line separators that people have typed.
    normalizeLineEndings: (text) => text.replace(/\r\n?/g, '\n'),
  });
  Strophe.Request.prototype.getResponse = function getResponse() {
    const answer = parser.parseFromString(this.xhr.responseText, 'text/xml');
    return answer.documentElement as unknown as Element;
  };
}
