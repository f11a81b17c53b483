// Runs in the browser that encodes the clips. A scene draws the moment `t` (in seconds) on a canvas.
// The app puts its texts over the lower half, so what happens stays in the upper one.
/** The space that scenes are drawn in. */
const WIDTH = 432;
const HEIGHT = 768;
/** How much larger the clips are. */
const SCALE = 1.25;
const PINK = '#F48FD1';
const GOLD = '#FFCF70';
const PLUM = '#4A1740';
const NIGHT = '#1D0A19';

const ease = (from, to, t) => {
  const share = Math.min(Math.max((t - from) / (to - from), 0), 1);
  return 1 - (1 - share) ** 3;
};

/** Grows past its size and settles. */
const pop = (at, t) => {
  const share = Math.min(Math.max((t - at) / 0.5, 0), 1);
  return share === 0 ? 0 : 1 + Math.sin(share * Math.PI) * 0.25 - (1 - share) ** 2;
};

function sky(c, top, bottom) {
  const fill = c.createLinearGradient(0, 0, 0, HEIGHT);
  fill.addColorStop(0, top);
  fill.addColorStop(0.6, bottom);
  fill.addColorStop(1, NIGHT);
  c.fillStyle = fill;
  c.fillRect(0, 0, WIDTH, HEIGHT);
}

function disc(c, x, y, radius, color) {
  c.fillStyle = color;
  c.beginPath();
  c.arc(x, y, Math.max(radius, 0), 0, 2 * Math.PI);
  c.fill();
}

function box(c, x, y, width, height, radius, color) {
  c.fillStyle = color;
  c.beginPath();
  c.roundRect(x, y, width, height, radius);
  c.fill();
}

/** A ring of dots that flies apart. */
function burst(c, x, y, at, t, color) {
  if (t < at || t > at + 0.8) return;
  const share = ease(at, at + 0.8, t);
  for (let index = 0; index < 10; index++) {
    const angle = (index / 10) * 2 * Math.PI;
    disc(c, x + Math.cos(angle) * 90 * share, y + Math.sin(angle) * 90 * share, 6 * (1 - share), color);
  }
}

/** Ends as it begins, so that it can repeat. */
function landing(c, t, seconds) {
  const turn = (t / seconds) * 2 * Math.PI;
  sky(c, PLUM, '#7B2466');
  const [x, y] = [WIDTH / 2, 420];
  c.save();
  c.translate(x, y);
  for (let ray = 0; ray < 12; ray++) {
    c.rotate(Math.PI / 6);
    c.fillStyle = ray % 2 ? '#8F3279' : '#A23F89';
    c.beginPath();
    c.moveTo(-14, -120);
    c.lineTo(14, -120);
    c.lineTo(60, -560);
    c.lineTo(-60, -560);
    c.fill();
  }
  c.restore();
  for (let index = 0; index < 14; index++) {
    const lane = 30 + ((index * 97) % 372);
    const height = 60 + ((index * 151) % 420) + Math.sin(turn + index) * 18;
    disc(c, lane, height, 4 + (index % 3) * 2, index % 2 ? GOLD : PINK);
  }
  disc(c, x, y, 112 + Math.sin(turn) * 4, PINK);
  disc(c, x, y, 92 + Math.sin(turn) * 4, GOLD);
  box(c, -20, y, WIDTH + 40, HEIGHT, 0, NIGHT);
}

/** Windows light up floor by floor. */
function home(c, t) {
  sky(c, '#2B1240', '#6B2361');
  disc(c, 330, 90, 30, GOLD);
  disc(c, 318, 82, 26, '#35164A');
  box(c, 106, 120, 220, 420, 10, '#35102E');
  box(c, 96, 108, 240, 20, 6, '#8F3279');
  for (let floor = 0; floor < 4; floor++) {
    for (let column = 0; column < 3; column++) {
      const at = floor === 0 ? 0.3 + column * 0.3 : floor * 2 + column * 0.15;
      const size = pop(at, t);
      const [x, y] = [146 + column * 70, 330 - floor * 56];
      box(c, x - 18, y - 20, 36, 40, 5, '#54204A');
      box(c, x - 18 * size, y - 20 * size, 36 * size, 40 * size, 5, (floor + column) % 3 ? GOLD : PINK);
    }
  }
  for (const [index, at] of [2, 4, 6].entries()) burst(c, 216, 274 - index * 56, at, t, PINK);
  box(c, 0, 520, WIDTH, HEIGHT, 0, NIGHT);
}

/** A bowl gets its toppings. */
function food(c, t) {
  sky(c, '#4A1740', '#8A2C4E');
  for (let wisp = 0; wisp < 3; wisp++) {
    c.strokeStyle = '#F9C6E466';
    c.lineWidth = 9;
    c.lineCap = 'round';
    c.beginPath();
    for (let step = 0; step <= 12; step++) {
      c.lineTo(166 + wisp * 50 + Math.sin(step / 2 + t * 2.2 + wisp) * 9, 170 - step * 8);
    }
    c.stroke();
  }
  const toppings = [
    [2, 160, 34, PINK],
    [4, 272, 32, '#8FD3A1'],
    [6, 216, 38, '#FFF3DC'],
  ];
  for (const [at, x, radius, color] of toppings) {
    const fall = ease(at - 0.5, at, t);
    if (t > at - 0.5) disc(c, x, -60 + fall * 290, radius, color);
    if (t > at - 0.5 && radius === 38) disc(c, x, -60 + fall * 290, 18, GOLD);
    burst(c, x, 226, at, t, GOLD);
  }
  c.fillStyle = GOLD;
  c.beginPath();
  c.ellipse(216, 246, 134, 26, 0, 0, Math.PI);
  c.fill();
  c.fillStyle = '#E8579F';
  c.beginPath();
  c.arc(216, 246, 144, 0, Math.PI);
  c.fill();
  box(c, 66, 234, 300, 22, 11, '#F9C6E4');
  box(c, 166, 382, 100, 18, 9, '#B63A7C');
  box(c, 0, 398, WIDTH, HEIGHT, 0, NIGHT);
}

/** Lights go on along a street while a cyclist rides by. */
function neighborhood(c, t) {
  sky(c, '#1F1440', '#7B2466');
  const houses = [
    [26, 118, '#8F3279'],
    [128, 158, '#5B2A78'],
    [230, 128, '#B63A7C'],
    [332, 168, '#6B2361'],
  ];
  for (const [index, [x, height, color]] of houses.entries()) {
    box(c, x, 360 - height, 96, height + 10, 8, color);
    const isLit = t > index * 2;
    for (const offset of [20, 56]) box(c, x + offset, 380 - height, 20, 28, 4, isLit ? GOLD : '#35102E');
  }
  c.strokeStyle = '#F9C6E4';
  c.lineWidth = 2;
  c.beginPath();
  for (let x = 0; x <= WIDTH; x += 12) c.lineTo(x, 128 + Math.sin((x / WIDTH) * 3 * Math.PI) ** 2 * 26);
  c.stroke();
  for (let bulb = 0; bulb < 12; bulb++) {
    const x = 18 + bulb * 36;
    const y = 134 + Math.sin((x / WIDTH) * 3 * Math.PI) ** 2 * 26;
    disc(c, x, y, 4 + 4 * pop(0.5 + bulb * 0.5, t), t > 0.5 + bulb * 0.5 ? GOLD : '#54204A');
  }
  for (const [index, at] of [2, 4, 6].entries()) burst(c, 176 + index * 102, 250, at, t, GOLD);
  box(c, 0, 364, WIDTH, HEIGHT, 0, NIGHT);
  const x = -40 + (t / 8) * (WIDTH + 80);
  c.strokeStyle = PINK;
  c.lineWidth = 5;
  for (const wheel of [-18, 18]) {
    c.beginPath();
    c.arc(x + wheel, 352, 12, 0, 2 * Math.PI);
    c.stroke();
  }
  c.beginPath();
  c.moveTo(x - 18, 352);
  c.lineTo(x, 330);
  c.lineTo(x + 18, 352);
  c.stroke();
  disc(c, x + 4, 308, 9, '#FFF3DC');
}

const SCENES = { landing, home, food, neighborhood };

const toBase64 = (bytes) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));

/** The H.264 frames of a scene, its decoder settings and a still from its last second. */
globalThis.encodeScene = async ({ name, seconds, fps, bitrate }) => {
  const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH * SCALE, height: HEIGHT * SCALE });
  const { width, height } = canvas;
  const context = canvas.getContext('2d');
  context.scale(SCALE, SCALE);
  const frames = [];
  let description;
  const encoder = new VideoEncoder({
    output(chunk, metadata) {
      description ??= metadata?.decoderConfig?.description;
      const data = new Uint8Array(chunk.byteLength);
      chunk.copyTo(data);
      frames.push({ data: toBase64(data), isKey: chunk.type === 'key' });
    },
    error: (error) => console.error(error),
  });
  encoder.configure({
    codec: 'avc1.42001f',
    width,
    height,
    bitrate,
    framerate: fps,
    latencyMode: 'quality',
    avc: { format: 'avc' },
  });
  for (let index = 0; index < seconds * fps; index++) {
    SCENES[name](context, index / fps, seconds);
    const frame = new VideoFrame(canvas, { timestamp: (index / fps) * 1e6 });
    encoder.encode(frame, { keyFrame: index === 0 });
    frame.close();
    if (encoder.encodeQueueSize > 8)
      await new Promise((done) => encoder.addEventListener('dequeue', done, { once: true }));
  }
  await encoder.flush();
  SCENES[name](context, seconds - 0.5, seconds);
  const still = canvas.toDataURL('image/jpeg', 0.7).split(',')[1];
  return { width, height, frames, description: toBase64(new Uint8Array(description)), still };
};
