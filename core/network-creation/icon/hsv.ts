/** Hue in degrees; saturation and value from 0 to 1. */
export type Hsv = { hue: number; saturation: number; value: number };

/** "#" and six lower-case digits. */
export function toHex({ hue, saturation, value }: Hsv) {
  const channel = (offset: number) => {
    const place = (offset + hue / 60) % 6;
    const level = value * (1 - saturation * Math.max(0, Math.min(place, 4 - place, 1)));
    return Math.round(level * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(5)}${channel(3)}${channel(1)}`;
}

/** What isn't "#" and six digits counts as black. */
export function toHsv(hex: string): Hsv {
  const channel = (at: number) => (Number.parseInt(hex.slice(at, at + 2), 16) || 0) / 255;
  const [red, green, blue] = [channel(1), channel(3), channel(5)];
  const value = Math.max(red, green, blue);
  const range = value - Math.min(red, green, blue);
  if (range === 0) return { hue: 0, saturation: 0, value };
  let sixths = (red - green) / range + 4;
  if (value === red) sixths = (green - blue) / range + 6;
  else if (value === green) sixths = (blue - red) / range + 2;
  return { hue: (sixths % 6) * 60, saturation: range / value, value };
}

/** Hue and saturation at a point of the wheel, whose centre is (0, 0) and whose rim lies at 1. */
export const fromWheel = (x: number, y: number) => ({
  hue: ((Math.atan2(y, x) * 180) / Math.PI + 360) % 360,
  saturation: Math.min(1, Math.hypot(x, y)),
});

export function toWheel({ hue, saturation }: Hsv) {
  const angle = (hue * Math.PI) / 180;
  return { x: Math.cos(angle) * saturation, y: Math.sin(angle) * saturation };
}
