import { getNodeFromJid } from './jid';
import { XML_NS } from './vocabulary';
import { attribute, child, children, getText } from './xml';

/** Why a stanza came back. */
export class StanzaError extends Error {
  override readonly name = 'MessageError';
  /** One of `XmppErrorType`. */
  readonly type?: string;
  /** Such as "conflict": see `XmppErrorMessage`. */
  readonly condition: string;
  /** That of the refused stanza. */
  readonly id?: string;
  /** The node of whoever refused it. */
  readonly discussionID: string;

  /** Nothing when the stanza holds no error. */
  static of(stanza: Element): StanzaError | undefined {
    const error = child(stanza, 'error');
    return error && new StanzaError(stanza, error);
  }

  private constructor(stanza: Element, error: Element) {
    const details = children(error, undefined, XML_NS.STANZAS);
    const condition = details.find(({ nodeName }) => nodeName !== 'text')?.nodeName ?? '';
    super(getText(child(error, 'text', XML_NS.STANZAS)) || condition);
    this.condition = condition;
    this.type = attribute(error, 'type') || undefined;
    this.id = attribute(stanza, 'id') || undefined;
    this.discussionID = getNodeFromJid(attribute(stanza, 'from'));
  }
}
