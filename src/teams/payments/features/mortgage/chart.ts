export interface ChartItem {
  value: number;
  color: string;
  label: string;
  formattedValue: string;
}

interface Ring {
  center: number;
  outerRadius: number;
  innerRadius: number;
  /** The value of a whole ring. */
  total: number;
}

/** Clockwise from twelve o'clock, each slice starting where the last one ends. */
export function buildSlices(items: ChartItem[], { center, outerRadius: outer, innerRadius: inner, total }: Ring) {
  function point(radius: number, degrees: number) {
    const radians = ((degrees - 90) * Math.PI) / 180;
    return `${center + radius * Math.cos(radians)} ${center + radius * Math.sin(radians)}`;
  }
  const arc = (radius: number, large: number, sweep: number, to: number) =>
    `A ${radius} ${radius} 0 ${large} ${sweep} ${point(radius, to)}`;

  let end = 0;
  return items.map((item) => {
    const start = end;
    const sweep = (item.value / total) * 360;
    end = start + sweep;
    const large = sweep > 180 ? 1 : 0;
    // One arc can't draw a whole circle.
    const path =
      sweep >= 360
        ? `M ${point(outer, start)} ${arc(outer, 0, 0, start + 180)} ${arc(outer, 0, 0, start)} L ${point(inner, start)} ${arc(inner, 0, 1, start + 180)} ${arc(inner, 0, 1, start)} Z`
        : `M ${point(outer, end)} ${arc(outer, large, 0, start)} L ${point(inner, start)} ${arc(inner, large, 1, end)} Z`;
    return { ...item, path };
  });
}

export const LOGO_HEIGHT = 30;

/** Image hosts put the size in the address: "w_120,h_40". */
export function logoWidthOf(url: string): number {
  const [width, height] = [/w_(\d+)/, /h_(\d+)/].map((pattern) => Number(pattern.exec(url)?.[1]));
  return width && height ? Math.max(1, Math.round((LOGO_HEIGHT * width) / height)) : LOGO_HEIGHT;
}
