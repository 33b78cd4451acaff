import type { Measure } from './measures';

/** Prints the measures; one that is over its budget fails the run. */
export function report(measures: Measure[]) {
  for (const { name, value, budget } of measures) {
    const verdict = value <= budget ? 'ok' : 'OVER BUDGET';
    console.log(
      `${value.toFixed(2).padStart(6)}  at most ${budget}  ${verdict.padEnd(11)}  ${name}`,
    );
    if (!(value <= budget)) process.exitCode = 1;
  }
}
