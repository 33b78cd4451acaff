export const ANSWER_PATIENCE_MS = 10_000;

/** What is begun goes on in the next session, if this one breaks: it takes the time of both. */
export const BEGINNING_PATIENCE_MS = 30_000;

type Waiter = { name: string; discussionId?: string; end: (hasCome: boolean) => void };

/** The client answers by reports, or not at all. This lets a press wait for the report it needs. */
export function createAnswers() {
  const waiters = new Set<Waiter>();
  const endWhere = (hasCome: boolean, test: (waiter: Waiter) => boolean) => {
    for (const waiter of [...waiters].filter(test)) waiter.end(hasCome);
  };

  return {
    /** Fails when the discussion refuses something meanwhile, or when the report doesn't come. */
    expect: (name: string, discussionId?: string, patience = ANSWER_PATIENCE_MS) =>
      new Promise<void>((resolve, reject) => {
        const end = (hasCome: boolean) => {
          clearTimeout(timer);
          waiters.delete(waiter);
          if (hasCome) resolve();
          else reject(new Error('default'));
        };
        const waiter = { name, discussionId, end };
        const timer = setTimeout(() => end(false), patience);
        waiters.add(waiter);
      }),
    come: (name: string, discussionId?: string) =>
      endWhere(true, (waiter) => waiter.name === name && waiter.discussionId === discussionId),
    refused: (discussionId: string) =>
      endWhere(false, (waiter) => waiter.discussionId === discussionId),
  };
}

export type Answers = ReturnType<typeof createAnswers>;
