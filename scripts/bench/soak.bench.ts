import { startService } from '../lib/service.ts';
import type { Bench } from './figures.ts';
import { VIOLATIONS } from './soak/comparison.ts';
import { Random } from './soak/random.ts';
import { Soak } from './soak/soak.ts';

/** Each with a service of its own. */
const PHONES = 6;
/** A full run makes 10,000: `npm run bench -- soak 10000`. */
const SUBMISSIONS = 100;
const PROGRESS = 500;

/** A second number on the command line repeats the run with that seed. */
export const bench: Bench = {
  name: 'Payments, bookings and points while the world moves',
  async run({ browser, folder, numbers: [submissions = SUBMISSIONS, seed = Date.now() % 100_000] }) {
    const started = Date.now();
    const counts = new Map<string, number>();
    const countOf = (name: string) => counts.get(name) ?? 0;
    const speed = () => countOf('submission') / ((Date.now() - started) / 60_000);

    function onEvent(event: string) {
      counts.set(event, countOf(event) + 1);
      const finished = countOf('submission');
      if (event === 'submission' && finished % PROGRESS === 0)
        console.log(`${finished}, ${speed().toFixed(0)} a minute`);
    }

    async function soakOn(index: number) {
      const service = await startService({ folder });
      const soak = await Soak.start({
        browser,
        url: service.url,
        random: new Random(seed + index),
        onEvent,
        onViolation(violation, details) {
          onEvent(violation);
          console.log(`\n${violation}: ${details}\n`);
        },
      });
      await soak.run(Math.floor((submissions + index) / PHONES));
      service.stop();
    }
    await Promise.all(Array.from({ length: PHONES }, (_, index) => soakOn(index)));

    console.log(`Seed ${seed}`);
    for (const [event, count] of [...counts].sort()) console.log(`${String(count).padStart(10)}  ${event}`);
    return [
      { label: 'Submissions a minute', value: speed(), unit: '' },
      ...VIOLATIONS.map((name) => ({ label: name, value: countOf(name), unit: '', target: 0 })),
    ];
  },
};
