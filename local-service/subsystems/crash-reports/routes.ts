import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';

/** Reports that reached the reporting service, oldest first, as the app sent them. */
const crashReports = piece('crashReports', (): unknown[] => []);

/** A head, then for each item what it is and the item itself. */
const envelope = z.array(z.record(z.string(), z.unknown()));

export const crashReportRoutes: Route[] = [
  {
    host: 'partner',
    method: 'POST',
    path: '/crash-reports/api/:project/envelope',
    body: envelope,
    handle: ({ world, body }: Exchange<z.infer<typeof envelope>>) => {
      const [head, ...items] = body;
      const reports = items.filter((_, index) => index % 2 === 1 && items[index - 1]?.type === 'event');
      crashReports(world).push(...reports);
      return { id: head?.event_id };
    },
  },
];
