/** Lets a test wait until something has come true. */
export async function waitFor(isTrue: () => boolean, what = String(isTrue)) {
  for (let tries = 0; !isTrue(); tries += 1) {
    if (tries === 200) throw new Error(`Waited in vain for ${what}`);
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
}
