/** Waits for the work, but no longer than that: then there is no result, and the work goes on. */
export async function atMost<Result>(milliseconds: number, work: Promise<Result>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), milliseconds);
  });
  return Promise.race([work, patience]).finally(() => clearTimeout(timer));
}
