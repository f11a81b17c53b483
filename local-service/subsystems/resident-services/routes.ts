/*
 * Serves the resident's away notices, guest authorizations, parcels, documents, door list and
 * service requests. Most lists come from `homeRecords`, and `add` and `remove` change those arrays
 * in place, so the next read sees the change. A document is fetched in two steps: one route stores
 * a random link, and the static route turns that link into a PDF. A service request's progress
 * isn't stored but worked out from its age at each read.
 */
import { randomUUID } from 'node:crypto';
import type {
  GuestAuthorization,
  ResidentPackage,
  ServiceRequest,
  StoredAwayNotice,
} from '@core/features/resident-services/types';
import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { pdfAnswer } from '../documents/pdf.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { ALDER_COURT } from '../residence/buildings.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { requireResident } from '../residence/homes.ts';
import { ADA_ID } from '../start/members.ts';
import { findUpload, issueDownloadUrl, issueUploadUrl } from '../uploads/storage.ts';
import { daysFromNow, homeRecords, requireRecord } from './records.ts';

const RESIDENT = '/property/:propertyUuid/resident/:residentUuid';
const day = z.iso.date();
/**
 * Two-digit hours from 00:00 to 23:59, so that times sort correctly as text. Both `9:30` and
 * `24:00` fail.
 */
const time = z.string().regex(/^([01]\d|2[0-3]):[0-5]\d$/);
/**
 * Homes in other buildings get an empty list instead of an error.
 */
const atAlderCourt = <T>(exchange: Exchange, records: T[]) =>
  requireResident(exchange).building === ALDER_COURT ? records : [];

/** Ada has lived here for years; a neighbor who is just moving in has no history yet. */
const historyOf = <T>(exchange: Exchange, records: T[]) =>
  exchange.memberId === ADA_ID ? atAlderCourt(exchange, records) : [];

const notices = homeRecords<StoredAwayNotice>('away-notices', () => []);
/**
 * ISO dates sort as text, so a plain `<=` is enough. A notice that starts and ends on the same day
 * passes.
 */
const noticeBody = z
  .object({
    body: z.string(),
    startDate: day,
    endDate: day,
    allowPmUnitAccess: z.boolean(),
    deliverMailToUnit: z.boolean(),
    deliverPackagesToUnit: z.boolean(),
  })
  .refine(({ startDate, endDate }) => startDate <= endDate);

const guests = homeRecords<GuestAuthorization>('guests', (exchange) =>
  historyOf(exchange, [
    {
      id: 'guest-1',
      guestName: 'Lucia Moreno',
      guestEmail: 'lucia@zelk.test',
      hasKeyAccess: true,
      accessStartDate: daysFromNow(exchange, 5).slice(0, 10),
      accessEndDate: daysFromNow(exchange, 8).slice(0, 10),
      notes: 'Arriving late in the evening.',
      createdAt: daysFromNow(exchange, -2),
    },
    {
      id: 'guest-2',
      guestName: 'Theo Park',
      guestEmail: 'theo@zelk.test',
      hasKeyAccess: true,
      accessStartDate: daysFromNow(exchange, -20).slice(0, 10),
      accessEndDate: daysFromNow(exchange, 40).slice(0, 10),
      accessStartTime: '12:00',
      accessEndTime: '14:00',
      recurrence: { pattern: 'WEEKLY' as const, daysOfWeek: ['TUESDAY', 'THURSDAY'] },
      notes: 'Dog walker.',
      createdAt: daysFromNow(exchange, -21),
    },
  ]),
);
/**
 * Start and end are compared as text, with the date first. Without times, a visit on a single day
 * compares `00:00` with `24:00` and passes, since `24:00` sorts after every time that the pattern
 * accepts. On the same day, 14:00 to 14:00 fails because the start must be earlier.
 */
const guestBody = z
  .object({
    guestName: z.string().min(1),
    guestEmail: z.string().includes('@'),
    hasKeyAccess: z.boolean(),
    accessStartDate: day,
    accessEndDate: day,
    accessStartTime: time.optional(),
    accessEndTime: time.optional(),
    recurrence: z
      .object({
        pattern: z.enum(['DAILY', 'WEEKLY']),
        daysOfWeek: z.array(z.string()).optional(),
        interval: z.int().min(1).optional(),
        endDate: day.optional(),
        endAfterCount: z.int().min(1).optional(),
      })
      .optional(),
    notes: z.string().optional(),
  })
  .refine(
    (guest) =>
      `${guest.accessStartDate} ${guest.accessStartTime ?? '00:00'}` <
      `${guest.accessEndDate} ${guest.accessEndTime ?? '24:00'}`,
  );

/**
 * Each sender with the parcel's age in days, which may be a fraction. An age above 2 makes the
 * parcel one that was picked up.
 */
const PARCELS = [
  ['Fern & Field', 0.1],
  ['Paper Lantern Books', 1],
  ['Northwind Outfitters', 6],
  ['Hearth Coffee Club', 13],
] as const;
/**
 * A parcel aged 6 arrived six days ago and was picked up five days ago, by `1 - age`. Those aged
 * 0.1 and 1 are still available and carry no pickup fields. The status is set when the list is
 * seeded, so it doesn't change as the parcel gets older.
 */
const packages = homeRecords<ResidentPackage>('packages', (exchange) =>
  historyOf(
    exchange,
    PARCELS.map(([companyName, age], index) => ({
      id: `package-${index}`,
      status: age > 2 ? 'PICKED_UP' : 'AVAILABLE',
      createTime: daysFromNow(exchange, -age),
      availableTime: daysFromNow(exchange, -age),
      trackingCarrier: index % 2 ? 'Metro Post' : 'Swift Parcel',
      trackingNumber: `940011820${4471 + index * 913}`,
      sender: { companyName },
      imageUrl: `http://${exchange.headers.host}${pictureUrl('product', 'merch', companyName, { width: 720, height: 360 })}`,
      enteredByName: 'Luis at the front desk',
      pickupLocation: `Package room, shelf ${index + 2}`,
      ...(age > 2 && {
        pickedUpTime: daysFromNow(exchange, 1 - age),
        pickedUpByName: requireResident(exchange).apartment.tenants[0]?.firstName,
      }),
    })),
  ),
);

const DOCUMENTS = [
  {
    id: 'house-rules',
    description: 'House rules',
    age: 12,
    text: 'Quiet hours are 10 PM to 8 AM. Keep hallways clear, and please don’t prop open the entrance doors.',
  },
  {
    id: 'recycling',
    description: 'Trash and recycling guide',
    age: 45,
    text: 'Recycling is collected on Tuesdays. Flatten boxes, and ask the front desk before leaving furniture.',
  },
  {
    id: 'fire-safety',
    description: 'Fire safety plan',
    age: 130,
    text: 'If the alarm sounds, close your door behind you and take the stairs. Never use the elevator.',
  },
];

/**
 * These don't go through `historyOf`, so a member without history gets them too. The ids are those
 * of `DOCUMENTS`, where the download route looks them up again.
 */
export const documentsOf = homeRecords('documents', (exchange) =>
  DOCUMENTS.map(({ id, description, age }) => ({
    id,
    name: `${id}.pdf`,
    description,
    type: 'COMMUNITY_DOCUMENT',
    createdAt: daysFromNow(exchange, -age),
  })),
);

export type StoredRequest = ServiceRequest & {
  id: string;
  /**
   * An entry is added as soon as an upload URL is issued, so its file may not be there yet. Read
   * the photos through `arrivedPhotos` to leave such entries out.
   */
  photos: { name: string; uploadId: string }[];
  /**
   * Set by the status route and kept apart from `status`, which `withProgress` reads.
   */
  internalStatus?: string;
};
/**
 * The seeded requests get the numbers WO-4198 and WO-4176, below the 4200 from which new ones
 * count. Neither has the status `New`, so `withProgress` returns them with their status as it is.
 */
const requests = homeRecords<StoredRequest>('service-requests', (exchange) =>
  historyOf(
    exchange,
    (
      [
        ['Kitchen faucet is dripping', 'Plumbing', 'Assigned', 2],
        ['Hallway light flickers', 'Electrical', 'Work Completed', 24],
      ] as const
    ).map(([briefDescription, category, status, age]) => ({
      id: `request-${age}`,
      serviceRequestId: `request-${age}`,
      externalServiceRequestId: `WO-${4200 - age}`,
      briefDescription,
      category,
      status,
      createdAt: daysFromNow(exchange, -age),
      lastSyncTime: daysFromNow(exchange, 1 - age),
      hasPermissionToEnter: true,
      photos: [],
    })),
  ),
);
const requestBody = z.object({
  unitUuid: z.string(),
  briefDescription: z.string().min(1),
  fullDescription: z.string(),
  priority: z.string(),
  category: z.string(),
  subCategory: z.string(),
  hasPermissionToEnter: z.boolean(),
  accessNotes: z.string(),
});
const requestOf = (exchange: Exchange) => requireRecord(requests(exchange), exchange.params.id);
/**
 * Throws the 404 of `requestOf` if the request isn't in the caller's list.
 */
const arrivedPhotos = (exchange: Exchange) =>
  requestOf(exchange).photos.filter(({ uploadId }) => findUpload(exchange.world, uploadId)?.file);

/** The staff take up a new request after a minute and finish it after ten. */
function withProgress({ photos: _, ...request }: StoredRequest, now: Date): ServiceRequest {
  // The stored request keeps the status `New`; only the returned copy moves on. The photos are
  // taken out of that copy, as they have a route of their own.
  const created = Date.parse(request.createdAt);
  const minutes = (now.getTime() - created) / MINUTE_MS;
  if (request.status !== 'New' || minutes < 1) return request;
  // `after` is the minute at which the step took place, so the sync time doesn't drift between
  // reads. A request created at 12:00 and read at 12:04 is `Assigned` with a sync time of 12:01;
  // read at 12:25, it is `Work Completed` with 12:10.
  const [status, after] = minutes < 10 ? ['Assigned', 1] : ['Work Completed', 10];
  return { ...request, status, lastSyncTime: new Date(created + after * MINUTE_MS).toISOString() };
}

/** Unguessable links to documents, with the building that each was issued for. */
const documentLinks = piece('document-links', (): { id: string; documentId: string; building: string }[] => []);

/**
 * Puts the newest record first and returns the stored object itself, which the routes use as their
 * answer.
 */
function add<T>(records: T[], record: T) {
  records.unshift(record);
  return record;
}

/**
 * `requireRecord` throws before the splice if the id is unknown. Otherwise `indexOf` would give
 * -1, and `splice(-1, 1)` would delete the last record.
 */
function remove<T extends { id: string }>(records: T[], id?: string) {
  records.splice(records.indexOf(requireRecord(records, id)), 1);
  return {};
}

export const residentServiceRoutes: Route[] = [
  apiRoute('GET', `${RESIDENT}/away-notices`, notices),
  apiRoute(
    'POST',
    `${RESIDENT}/away-notices`,
    (exchange, body) => add(notices(exchange), { ...body, id: randomUUID() }),
    noticeBody,
  ),
  apiRoute('DELETE', `${RESIDENT}/away-notices/:id`, (exchange) => remove(notices(exchange), exchange.params.id)),
  apiRoute('GET', `${RESIDENT}/guests`, guests),
  apiRoute(
    'POST',
    `${RESIDENT}/guests`,
    (exchange, body) => add(guests(exchange), { ...body, id: randomUUID(), createdAt: daysFromNow(exchange, 0) }),
    guestBody,
  ),
  apiRoute('DELETE', `${RESIDENT}/guests/:id`, (exchange) => remove(guests(exchange), exchange.params.id)),
  apiRoute('GET', `${RESIDENT}/packages`, packages),
  apiRoute('GET', `${RESIDENT}/documents`, documentsOf),
  apiRoute('GET', '/property-documents/:id/download-url', (exchange) => {
    // The building is stored with the link because the static handler works from the world and the
    // link's id alone. An unknown document throws while the record is being built, so no link is
    // stored for it.
    const link = add(documentLinks(exchange.world), {
      id: randomUUID(),
      building: requireResident(exchange).building.name,
      documentId: requireRecord(DOCUMENTS, exchange.params.id).id,
    });
    return { url: `http://${exchange.headers.host}/-/static/property-documents/${link.id}` };
  }),
  {
    host: 'static',
    method: 'GET',
    path: '/property-documents/:id',
    handle({ world, params }) {
      // The id in this path is the link's, not the document's; the document's id comes from the
      // stored link.
      const { documentId, building } = requireRecord(documentLinks(world), params.id);
      const { description, text } = requireRecord(DOCUMENTS, documentId);
      return pdfAnswer({ title: description, subtitle: building, blocks: [{ paragraph: text }] });
    },
  },
  apiRoute('GET', `${RESIDENT}/access-control/client-session-token`, (exchange) => {
    const doors = [
      { id: 'entrance', name: 'Main entrance' },
      { id: 'unit', name: `Unit ${requireResident(exchange).apartment.name}` },
      { id: 'packages', name: 'Package room' },
    ];
    // The token is the door list itself as URI-encoded JSON. Outside Alder Court it encodes an
    // empty array.
    return { token: encodeURIComponent(JSON.stringify(atAlderCourt(exchange, doors))) };
  }),
  apiRoute('GET', '/property/:propertyUuid/service-requests', (exchange) => {
    const all = requests(exchange);
    // `Number(null)` is 0, so a query without an offset starts at the newest request. With an
    // offset of 20 and no limit, the page holds the entries 20 to 39. The total counts the whole
    // list, not the page.
    const offset = Number(exchange.query.get('offset'));
    const page = all.slice(offset, offset + Number(exchange.query.get('limit') ?? 20));
    return {
      serviceRequests: page.map((request) => withProgress(request, exchange.now())),
      pagination: { total: all.length },
    };
  }),
  apiRoute(
    'POST',
    '/property/:propertyUuid/service-requests',
    (exchange, body) => {
      const id = randomUUID();
      const all = requests(exchange);
      // The fields after the spread win over any of the same name in the body. `all.length` is
      // read before the request is added: with the two seeded requests the first new one is
      // WO-4202, and with an empty list it is WO-4200.
      return add(all, {
        ...body,
        id,
        serviceRequestId: id,
        externalServiceRequestId: `WO-${4200 + all.length}`,
        status: 'New',
        createdAt: daysFromNow(exchange, 0),
        photos: [],
      });
    },
    requestBody,
  ),
  apiRoute(
    'POST',
    '/service-requests/:id/attachments',
    (exchange, { fileName }) => {
      // Only a photo whose file arrived blocks its name, so an upload that was broken off can be
      // started again under the same name. This call also throws for an unknown request before an
      // upload URL is issued.
      if (arrivedPhotos(exchange).some(({ name }) => name === fileName)) return { fileExists: true };
      // The limit is 25 MiB, or 26,214,400 bytes.
      const { uploadId, signedUrl } = issueUploadUrl(exchange, { fileName, maxBytes: 25 * 1024 * 1024 });
      requestOf(exchange).photos.push({ name: fileName, uploadId });
      return { fileExists: false, signedUrl };
    },
    z.object({ fileName: z.string().min(1) }),
  ),
  apiRoute('GET', '/service-requests/:id/attachments', (exchange) =>
    arrivedPhotos(exchange).map(({ name, uploadId }) => ({ name, url: issueDownloadUrl(exchange, uploadId) })),
  ),
  apiRoute(
    'PUT',
    '/service-requests/:id/status',
    (exchange, body) => Object.assign(requestOf(exchange), body),
    z.object({ internalStatus: z.literal('COMPLETED') }),
  ),
];
