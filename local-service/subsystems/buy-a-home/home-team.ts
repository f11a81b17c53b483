import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { findPlace } from '../places/directory.ts';
import { allListings, MARKETS } from './listings.ts';
import { type AgentRequest, buyerOf } from './world.ts';

const MATCHING_MS = 45_000;
const PORTRAIT_SIZE = { width: 160, height: 160 };

const AGENT = {
  name: 'Marisol Vega',
  brokerage: 'Keystone & Vine Realty',
  phoneNumber: '+17185550172',
  emailAddress: 'marisol@keystoneandvine.example',
  photoUrl: pictureUrl('portrait', 'woman', 'Marisol Vega', PORTRAIT_SIZE),
};

const BROKER = {
  firstName: 'Theo',
  lastName: 'Whitaker',
  phoneNumber: '+12125550186',
  emailAddress: 'theo@larkspurlending.example',
  contactPhotoSid: pictureUrl('portrait', 'man', 'Theo Whitaker', PORTRAIT_SIZE),
  nmlsNumber: '1840327',
  companyName: 'Larkspur Home Lending',
};

export function requireListing(id?: string) {
  const listing = allListings().find((candidate) => candidate.id === id);
  if (!listing) throw refuse({ status: 404, code: 'LISTING_NOT_FOUND' });
  return listing;
}

const agreement = { userQuery: z.string().max(1000), hasExclusiveAgentAgreement: z.boolean() };
const tourBody = z.strictObject({
  ...agreement,
  propertyId: z.string(),
  desiredTourDateTimes: z.tuple([z.iso.datetime({ precision: 3 })]),
  email: z.email(),
  phoneNumber: z.string().min(1),
});
const agentBody = z.strictObject({
  ...agreement,
  googlePlaceId: z.string(),
  googlePlaceSessionToken: z.string().optional(),
});
const prescreeningBody = z.strictObject({
  preScreeningQuestionnaire: z.strictObject({
    buyingTimeline: z.string().min(1),
    languagePreference: z.string().min(1),
    needsFinancingHelp: z.boolean(),
  }),
  eventType: z.enum(['TOUR_REQUEST', 'AGENT_REQUEST']),
});
const leadBody = z.strictObject({
  zipCode: z.string().regex(/^\d{5}$/),
  state: z.string().length(2),
  estimatedPropertyPrice: z.number().positive(),
  estimatedPurchasePriceDollars: z.number().positive(),
  residenceType: z.string().min(1),
  journeyState: z.string().min(1),
  estimatedCreditScoreMin: z.int().nullable(),
  estimatedCreditScoreMax: z.int().nullable(),
  employmentStatus: z.string().min(1),
  borrowerIncomeDollars: z.number().nonnegative(),
});
const documentBody = z.strictObject({
  file: z.file().min(1),
  fileName: z.string().min(1),
  contentType: z.enum(['application/pdf', 'image/jpeg', 'image/png']),
});

/** A second request about the same home or area replaces the first, so a retry can't book twice. */
function addRequest(exchange: Exchange, request: AgentRequest) {
  const buyer = buyerOf(exchange);
  buyer.requests = [request, ...buyer.requests.filter(({ subject }) => subject !== request.subject)];
  buyer.firstRequestedAt ??= exchange.now().toISOString();
  return {};
}

function requestTour(exchange: Exchange<z.infer<typeof tourBody>>) {
  const { propertyId, desiredTourDateTimes, userQuery, hasExclusiveAgentAgreement } = exchange.body;
  const listing = requireListing(propertyId);
  const [tourAt] = desiredTourDateTimes;
  const refusal = { status: 409, humanReadableMessage: true };
  if (listing.status !== 'Active') {
    throw refuse({ ...refusal, code: 'LISTING_INACTIVE', message: 'This listing is no longer available.' });
  }
  if (new Date(tourAt) < exchange.now()) {
    throw refuse({ ...refusal, code: 'TOUR_TIME_PASSED', message: 'That time has passed. Please pick a later one.' });
  }
  return addRequest(exchange, {
    subject: listing.id,
    label: listing.street,
    tourAt,
    timeZone: listing.city.timeZone,
    message: userQuery,
    hasExclusiveAgentAgreement,
  });
}

function requestAgent(exchange: Exchange<z.infer<typeof agentBody>>) {
  const { googlePlaceId, userQuery, hasExclusiveAgentAgreement } = exchange.body;
  const place = findPlace(exchange.world, googlePlaceId);
  if (!place) throw refuse({ status: 404, code: 'PLACE_NOT_FOUND' });
  return addRequest(exchange, {
    subject: place.id,
    label: place.name,
    timeZone: place.city.timeZone,
    message: userQuery,
    hasExclusiveAgentAgreement,
  });
}

function agentMatch(exchange: Exchange) {
  const { firstRequestedAt, requests } = buyerOf(exchange);
  if (!firstRequestedAt) return { status: 'NONE', requests };
  const isMatched = exchange.now().getTime() - Date.parse(firstRequestedAt) >= MATCHING_MS;
  return isMatched ? { status: 'MATCHED', agent: AGENT, requests } : { status: 'PENDING', requests };
}

function createLead(exchange: Exchange<z.infer<typeof leadBody>>) {
  const { body } = exchange;
  if (!MARKETS.some(({ city }) => city.state === body.state)) return {};
  const buyer = buyerOf(exchange);
  buyer.lead = { id: randomUUID(), documents: [], ...buyer.lead, state: body.state, answers: body };
  return { id: buyer.lead.id, ...BROKER };
}

function saveDocument(exchange: Exchange<z.infer<typeof documentBody>>) {
  const { params, body, now } = exchange;
  const { lead } = buyerOf(exchange);
  if (!lead || lead.id !== params.leadId) throw refuse({ status: 404, code: 'LEAD_NOT_FOUND' });
  const upload = { fileName: body.fileName, uploadedAt: now().toISOString() };
  if (!params.documentId) {
    lead.documents.push({ ...upload, id: randomUUID(), version: 1 });
    return {};
  }
  const document = lead.documents.find(({ id }) => id === params.documentId);
  if (!document) throw refuse({ status: 404, code: 'DOCUMENT_NOT_FOUND' });
  Object.assign(document, upload, { version: document.version + 1 });
  return {};
}

const DOCUMENTS = '/loan-origination/leads/:leadId/documents';

export const homeTeamRoutes: Route[] = [
  { host: 'api', method: 'POST', path: '/listing/tours', body: tourBody, handle: requestTour },
  { host: 'api', method: 'POST', path: '/listing/agent', body: agentBody, handle: requestAgent },
  { host: 'api', method: 'GET', path: '/listing/agent', handle: agentMatch },
  {
    host: 'api',
    method: 'POST',
    path: '/listing/prescreening',
    body: prescreeningBody,
    handle(exchange: Exchange<z.infer<typeof prescreeningBody>>) {
      buyerOf(exchange).prescreening = exchange.body;
      return {};
    },
  },
  { host: 'api', method: 'POST', path: '/loan-origination/leads', body: leadBody, handle: createLead },
  {
    host: 'api',
    method: 'GET',
    path: '/loan-origination/leads/current',
    handle(exchange) {
      const { lead } = buyerOf(exchange);
      return { lead: lead ? { id: lead.id, ...BROKER, documents: lead.documents } : null };
    },
  },
  { host: 'api', method: 'POST', path: DOCUMENTS, body: documentBody, handle: saveDocument },
  { host: 'api', method: 'POST', path: `${DOCUMENTS}/:documentId/versions`, body: documentBody, handle: saveDocument },
];
