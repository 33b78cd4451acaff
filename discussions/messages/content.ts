/*
 * Builds the parts of a message that go beyond its plain text, and reads them back out of received
 * ones. Metadata keys turn into element names on the way out, and parsing looks for the temporary
 * id under a name made by the same conversion, so both directions stay in step.
 */
import type { MessageMetadata } from '../types';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, getText, rawText, xml } from '../xmpp/xml';

/**
 * Turns `tempId` into `temp-id`.
 */
const transformCamelCaseToXmpp = (key: string) => key.replace(/[A-Z]/g, '-$&').toLowerCase();

const TEMP_ID = transformCamelCaseToXmpp('tempId');

/** The room hands it back unchanged, in the echo and in the archive. */
export function metadataElement(metadata: MessageMetadata) {
  const entries = Object.entries(metadata).map(([key, value]) =>
    xml(transformCamelCaseToXmpp(key), {}, value),
  );
  return xml('metadata', { xmlns: XML_NS.KELVARO_METADATA }, ...entries);
}

export const attachmentElement = (url: string) =>
  xml('x', { xmlns: XML_NS.OOB_DATA }, xml('url', {}, url));

type Content = {
  body?: string;
  attachedUrl?: string;
  tempId?: string;
  /** Only the archive says this. */
  authorJid?: string;
};

/** What live and archived messages share. One pass, since a page brings many. */
export function parseContent(message: Element): Content {
  const content: Content = {};
  for (let node = message.firstChild; node; node = node.nextSibling) {
    const element = node as Element;
    switch (node.nodeName) {
      case 'body':
        // The first body counts; later ones are passed over.
        content.body ??= getText(element);
        break;
      case 'metadata':
        content.tempId ??= rawText(child(element, TEMP_ID)) || undefined;
        break;
      case 'x':
        if (element.namespaceURI === XML_NS.MUC_USER) {
          // Here a later element wins over an earlier one, unless it yields an empty value, which
          // leaves the earlier one in place.
          content.authorJid = attribute(child(element, 'item'), 'jid') || content.authorJid;
        } else if (element.namespaceURI === XML_NS.OOB_DATA) {
          content.attachedUrl = getText(child(element, 'url')) || content.attachedUrl;
        }
    }
  }
  return content;
}
