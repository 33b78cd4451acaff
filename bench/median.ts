export const median = (list: number[]) => list.sort((a, b) => a - b)[list.length >> 1] ?? 0;
