/** Plain color scales for the few places that stand outside the theme. */
type Step = 50 | 100 | 200 | 300 | 400 | 500 | 600 | 700 | 800 | 900 | 1000;
type Scale = Record<Step, string>;

const steps: Step[] = [50, 100, 200, 300, 400, 500, 600, 700, 800, 900, 1000];
/**
 * Colors are matched to steps by position, so a scale needs eleven of them from 50 to 1000. The
 * cast hides a short list: its last steps would be undefined, and surplus colors would be dropped.
 */
const scale = (...colors: string[]) => Object.fromEntries(steps.map((step, at) => [step, colors[at]])) as Scale;

/** One color from barely there to full. */
const veil = (color: string) =>
  scale(...['0D', '1A', '33', '4D', '66', '80', '99', 'B3', 'CC', 'E6', ''].map((alpha) => color + alpha));

/**
 * The suffix is an alpha in hex: white[500] is #FFFFFF80, 128 of 255 or about half opaque, and
 * white[100] is #FFFFFF1A, about a tenth.
 */
export const white = veil('#FFFFFF');
export const black = veil('#15181F');
export const blue = scale(
  ...[
    '#F4F7FF',
    '#E9EDFF',
    '#CDD7FF',
    '#B8CDFE',
    '#8DA2FF',
    '#6C96FF',
    '#2447F0',
    '#1D3AD0',
    '#16299A',
    '#101C52',
    '#0A1238',
  ],
);
export const gray = scale(
  ...[
    '#FAF9F6',
    '#F0EDE6',
    '#E8E4DB',
    '#DDD8CC',
    '#C9C3B4',
    '#A9AEB9',
    '#8F897B',
    '#5C616C',
    '#3C414C',
    '#2A2F3A',
    '#15181F',
  ],
);
export const orange = scale(
  ...[
    '#FEF5F2',
    '#FDE6DD',
    '#FABEA9',
    '#F2A083',
    '#E7774F',
    '#DF5A33',
    '#C24E28',
    '#A54622',
    '#7A3419',
    '#552411',
    '#34170D',
  ],
);
