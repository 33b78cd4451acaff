// What the driver and the native side say to each other, one line of JSON for each message.

export type System = 'android' | 'ios';

/** What outlives the app: MMKV's texts and the credential store. */
export type Saved = Record<'texts' | 'secrets', Record<string, string | null>>;

export type PushMessage = { id: string; data: Record<string, string> };

/** How the phone is when the app starts. */
export type Opening = {
  saved?: Saved;
  /** What its disk has left. */
  freeBytes?: number;
  /** The link that opened the app. */
  url?: string;
  /** The tap on a push message that opened the app. */
  tap?: PushMessage;
  /** The system ends the app while the camera is open, or has kept what was taken meanwhile. */
  camera?: 'ends the app' | 'has ended the app';
  /** The build was given no Firebase file. */
  lacksFirebase?: boolean;
};

export type Props = Record<string, unknown>;
export type Frame = { x: number; y: number; width: number; height: number };
export type Tree = [tag: number, ...children: Tree[]];
export type Moves = [tag: number, frame: Frame][];
export type AnimatedStyles = [tag: number, style: Props][];

export type FormPart = {
  fieldName: string;
  string?: string;
  uri?: string;
  base64?: string;
  name?: string;
  type?: string;
};
export type HttpRequest = {
  method: string;
  url: string;
  headers: [string, string][] | Record<string, string>;
  string?: string;
  base64?: string;
  formData?: FormPart[];
};
export type HttpAnswer = {
  status: number;
  headers: [string, string][];
  text: string;
  base64: string;
};

export type Complaint = {
  kind:
    | 'crash'
    | 'rejection'
    | 'crash report'
    | 'error'
    | 'warning'
    | 'text outside <Text>'
    | 'text in a list that no finger scrolls';
  text: string;
};

/** The native side stands still until the driver has answered. */
export type DriverAnswers = {
  phone(): Opening & { os: System; saved: Saved };
  /** `work` is the processor's time since the bundle was evaluated, in milliseconds. */
  mount(tree: Tree, changed: Record<number, [name: string, props: Props]>, work: number): Moves;
  animate(styles: AnimatedStyles): Moves;
  intl(kind: string, locales: unknown, options: unknown, method: string, args: unknown[]): unknown;
  digest(algorithm: string, text: string, encoding: 'hex' | 'base64'): string;
  /** A PNG, in base64. */
  picture(): string;
};

export type DriverOrders = {
  timer(id: number, delay: number): void;
  complain(complaint: Complaint): void;
  /** A native function was called. */
  call(name: string, args: unknown[]): void;
  command(tag: number, name: string, args: unknown[]): void;
  save(place: keyof Saved, key: string, value: string | null): void;
  http(id: number, request: HttpRequest): void;
  openSocket(id: number, url: string, protocols: string[] | null): void;
  writeSocket(id: number, base64: string): void;
  closeSocket(id: number): void;
  answer(id: number, value: unknown, failure?: string): void;
};

export type NativeOrders = {
  timer(id: number): void;
  http(id: number, answer: HttpAnswer | { failure: string }): void;
  /** An event of one of React Native's modules. */
  emit(name: string, value: unknown): void;
  /** An event of one of Expo's modules. */
  announce(module: string, name: string, value: unknown): void;
  /** An event of a view. */
  fire(tag: number, name: string, payload: object): void;
  /** A finger drags the view's newest gesture, and lets go. */
  drag(tag: number, movement: object): void;
  tapPush(message: PushMessage): void;
  renewPushToken(token: string): void;
  ask(id: number, name: keyof NativeAnswers, args: unknown[]): void;
};

export type NativeAnswers = {
  /** The bytes that a collection leaves. */
  heap(): number;
  /** Lets some frames pass; true when no native animation runs after them. */
  passFrames(count: number): Promise<boolean>;
  route(): { name: string; key: string } | undefined;
  navigate(name: string, params?: object): void;
  goBack(): void;
};

export type Message = [name: string, ...args: unknown[]];

/** Calls the function that a message names. */
export function deliver(functions: object, [name, ...args]: Message): unknown {
  return Reflect.apply(Reflect.get(functions, name), functions, args);
}

export const PUSH_TOKENS = { apple: 'ab12'.repeat(16), firebase: 'firebase:token' };
export const ROOT_TAG = 11;
export const WINDOW = { width: 360, height: 640, scale: 2, fontScale: 1 };
export const INSETS = { top: 24, right: 0, bottom: 24, left: 0 };
