import { LogLevel } from './constants';

type Write = (label: string, ...parts: unknown[]) => void;

export type Logger = Record<'error' | 'warn' | 'info' | 'debug' | 'trace', Write> & {
  level: LogLevel;
};

export function createLogger(level: LogLevel = LogLevel.ERROR, color = 'darkslategray'): Logger {
  const at =
    (itsLevel: LogLevel, method: 'error' | 'warn' | 'info' | 'debug'): Write =>
    (label, ...parts) => {
      if (itsLevel > level) return;
      console[method]('%cdiscussions', `color: ${color}`, label, ...parts);
    };
  return {
    level,
    error: at(LogLevel.ERROR, 'error'),
    warn: at(LogLevel.WARN, 'warn'),
    info: at(LogLevel.INFO, 'info'),
    debug: at(LogLevel.DEBUG, 'debug'),
    trace: at(LogLevel.TRACE, 'debug'),
  };
}

/** Each finds what stands before a secret, and the secret. */
const SECRETS = [
  /(\s(?:sid|authid|password)=")[^"]*/g,
  /(<(?:auth|challenge|response|success|password|header)\b[^>]*>)[^<]+/g,
  /(<(?:enable|disable)\b[^>]*\snode=")[^"]*/g,
  /(<put\b[^>]*\surl=")[^"]*/g,
  /(token=)[^&"<\s]+/g,
];

/** XML as the transport writes it, without session ids, passwords, tokens and upload rights. */
export const maskSecrets = (xml: string) =>
  SECRETS.reduce((text, secret) => text.replace(secret, '$1***'), xml);
