export const LogVariant = {
  DEFAULT: '',
  WARN: 'WARN',
  ERROR: 'ERROR',
  INFO: 'INFO',
  SUCCESS: 'SUCCESS',
} as const;

export type LogLevel = (typeof LogVariant)[keyof typeof LogVariant];

const LEVEL_COLORS: Record<LogLevel, string> = {
  '': 'grey',
  WARN: 'gold',
  ERROR: 'red',
  INFO: 'navy',
  SUCCESS: 'green',
};

export function logColor(level: LogLevel): string {
  return `color: ${LEVEL_COLORS[level]}; font-weight: bold`;
}

/** Every diagnostic line ends here. Nothing is written: lines may carry what people typed. */
export function log(_format: string, ..._data: unknown[]): void {}

function logLine(tag: string, label: string, level: LogLevel, data: unknown[]) {
  log(`${tag} %c${label} %c${level}:`, 'font-weight: bold', logColor(level), ...data);
}

/** A logger for one area of the app. */
export function utilLog(tag: string) {
  const at =
    (level: LogLevel) =>
    (label: string, ...data: unknown[]) =>
      logLine(tag, label, level, data);
  return {
    info: at(LogVariant.INFO),
    error: at(LogVariant.ERROR),
    warn: at(LogVariant.WARN),
    success: at(LogVariant.SUCCESS),
  };
}

export function middlewareLog(label: string, level: LogLevel, ...data: unknown[]) {
  logLine('middleware', label, level, data);
}
export const {
  info: middlewareLogInfo,
  warn: middlewareLogWarn,
  error: middlewareLogError,
} = utilLog('middleware');

/** Requests and answers carry tokens, so their lines are not even put together. */
export function apiLog(_label: string, _level: LogLevel, _data?: unknown): void {}
