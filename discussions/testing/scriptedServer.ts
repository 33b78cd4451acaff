const OPENED = 1;
const DONE = 4;

/** A stanza as the transport writes it. */
const STANZA = /<(iq|presence|message) [^>]*?xmlns="jabber:client"(?:\/>|>.*?<\/\1>)/gs;

export const SESSION = { session_id: 'secret-sid', request_id: 1, user_id: 'ann@localhost/phone' };

export const body = (stanzas: string) =>
  `<body xmlns="http://jabber.org/protocol/httpbind">${stanzas.replace(
    /<(iq|presence|message) (?=from|type|id)/g,
    '<$1 xmlns="jabber:client" ',
  )}</body>`;

/** Takes the place of `XMLHttpRequest` and says only what it is told to: what no real server would. */
export function startScriptedServer() {
  const open: ScriptedRequest[] = [];
  const sent: string[] = [];

  class ScriptedRequest {
    readyState = 0;
    status = 0;
    responseText = '';
    onreadystatechange?: () => void;

    /** Only a browser has it. */
    get responseXML() {
      return globalThis.DOMParser && new DOMParser().parseFromString(this.responseText, 'text/xml');
    }

    open() {
      this.readyState = OPENED;
    }

    setRequestHeader() {}

    getAllResponseHeaders() {
      return '';
    }

    send(text: string) {
      if (this.readyState !== OPENED) throw new Error('Request has not been opened');
      sent.push(...(text.match(STANZA) ?? []));
      const [held] = open;
      open.push(this);
      if (held && server.releasesHeld) Promise.resolve().then(() => held.finish(200, body('')));
    }

    abort() {
      this.readyState = 0;
      if (open.includes(this)) open.splice(open.indexOf(this), 1);
    }

    finish(status: number, responseText = '') {
      if (!open.includes(this)) return;
      open.splice(open.indexOf(this), 1);
      Object.assign(this, { status, responseText, readyState: DONE });
      this.onreadystatechange?.();
    }
  }

  const server = {
    /** The requests that wait for their answer, oldest first. */
    open,
    /** Every stanza that the client has sent. */
    sent,
    /** As a server does, a held request is answered when the next one comes. */
    releasesHeld: true,
    having: (text: string) => sent.filter((stanza) => stanza.includes(text)),
    /** The id of the newest stanza that holds this text. */
    idOf: (text: string) =>
      /^<[^>]* id="([^"]+)"/.exec(server.having(text).at(-1) ?? '')?.[1] ?? '',
  };
  Object.assign(globalThis, { XMLHttpRequest: ScriptedRequest });
  return server;
}

/** One message of an archive page, as ejabberd writes it. */
export function archived(room: string, queryId: string, id: number, text: string) {
  const stamp = new Date(1_800_000_000_000 + id * 1000).toISOString();
  return [
    `<message from="${room}" to="${SESSION.user_id}">`,
    `<result xmlns="urn:xmpp:mam:2" id="${id}" queryid="${queryId}">`,
    '<forwarded xmlns="urn:xmpp:forward:0">',
    `<message from="${room}/Bob Roy" type="groupchat" xml:lang="en">`,
    '<x xmlns="http://jabber.org/protocol/muc#user"><item jid="bob@localhost/phone"/></x>',
    `<archived xmlns="urn:xmpp:mam:tmp" by="${room}" id="${id}"/>`,
    `<stanza-id xmlns="urn:xmpp:sid:0" by="${room}" id="${id}"/>`,
    `<metadata xmlns="urn:xmpp:kelvaro:metadata:0"><temp-id>temp-${id}</temp-id></metadata>`,
    `<body>${text}</body></message>`,
    `<delay xmlns="urn:xmpp:delay" from="muc.localhost" stamp="${stamp}"/>`,
    '</forwarded></result></message>',
  ].join('');
}

export const pageEnd = (room: string, queryId: string, first: number, last: number) =>
  `<iq type="result" id="${queryId}" from="${room}"><fin xmlns="urn:xmpp:mam:2" complete="false"><set xmlns="http://jabber.org/protocol/rsm"><first>${first}</first><last>${last}</last></set></fin></iq>`;
