/** A file that the user chose. `path` is the app's own copy, which outlives a restart. */
export type Picked = {
  path: string;
  filename: string;
  mime: string;
  /** In bytes. */
  size: number;
  width?: number;
  height?: number;
};

/** Copies made since the app started, for as long as whoever picked them hasn't let go. */
export const heldCopies = new Set<string>();
