import type { LeaseOption } from '@core/features/lease-management/types';
import type { SigningDocument } from '@core/features/leases/rules';
import { formatCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { pdfAnswer } from '../documents/pdf.ts';
import { listingOf } from '../residence/buildings.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { homesOf } from '../residence/homes.ts';
import { awardRoutes } from './awards.ts';
import {
  chosenOption,
  isComplete,
  leaseDetailsOf,
  leasedHomesOf,
  leaseOffers,
  offerOn,
  stepOf,
  toRenewalOffer,
} from './offers.ts';

const notFound = () => refuse({ status: 404, code: 'LEASE_NOT_FOUND' });
const closed = () => refuse({ status: 409, code: 'OFFER_CLOSED' });

const renewalsOf = ({ world, memberId }: Exchange) =>
  homesOf(world, memberId)
    .connected.flatMap(({ leaseId }) => offerOn(world, leaseId) ?? [])
    .filter(({ kind }) => kind === 'lease_renewal');

function requireLease({ world, memberId, params: { leaseId = '' } }: Exchange) {
  const home = leasedHomesOf(world, memberId).find((each) => each.leaseId === leaseId);
  const listing = listingOf(home?.uuid);
  if (!home || !listing) throw notFound();
  return { home, listing, leaseId, offer: offerOn(world, leaseId) };
}

function checkBundle(option: LeaseOption | undefined, bundleId?: string) {
  if (bundleId && !option?.bundles.some(({ id }) => id === bundleId))
    throw refuse({ status: 422, code: 'BUNDLE_NOT_OFFERED' });
}

const selectionBody = z
  .strictObject({
    campaignOfferEventId: z.string(),
    selectedLeaseRenewalEventId: z.string().nullable(),
    vacatedSelected: z.boolean(),
    selectedBundleId: z.string().optional(),
    vacateReason: z.enum(['BUYING_HOME', 'MOVING_CITIES', 'NEED_BIGGER_SPACE', 'OTHER']).optional(),
  })
  .refine((body) => body.vacatedSelected === (body.selectedLeaseRenewalEventId === null));

function selectRenewal(exchange: Exchange, body: z.infer<typeof selectionBody>) {
  const offer = renewalsOf(exchange).find(({ id }) => id === body.campaignOfferEventId);
  if (!offer) throw notFound();
  const optionId = body.selectedLeaseRenewalEventId ?? undefined;
  // The same decision again is a retry after a lost response.
  if (offer.decidedAt !== undefined && offer.optionId === optionId && offer.bundleId === body.selectedBundleId)
    return {};
  if (stepOf(exchange.world, offer) !== 'none') throw closed();
  const option = chosenOption({ ...offer, optionId });
  if (optionId && !option) throw refuse({ status: 422, code: 'TERM_NOT_OFFERED' });
  checkBundle(option, body.selectedBundleId);
  Object.assign(offer, {
    optionId,
    bundleId: body.selectedBundleId,
    vacateReason: body.vacateReason,
    decidedAt: exchange.now().getTime(),
  });
  return {};
}

function changeReward(exchange: Exchange, { selectedBundleId }: { selectedBundleId: string }) {
  const { offer } = requireLease(exchange);
  if (!offer || isComplete(exchange.world, offer) || stepOf(exchange.world, offer).endsWith('missed')) throw closed();
  checkBundle(chosenOption(offer), selectedBundleId);
  offer.bundleId = selectedBundleId;
  return {};
}

function signingStatus(exchange: Exchange): { documents: SigningDocument[] } {
  const { home, offer } = requireLease(exchange);
  if (!offer?.isSignedInApp || !offer.optionId) return { documents: [] };
  let status: SigningDocument['status'] = offer.signedAt === undefined ? 'IN_PROGRESS' : 'SIGNED';
  if (isComplete(exchange.world, offer)) status = 'COMPLETED';
  if (stepOf(exchange.world, offer) === 'esign_deadline_missed') status = 'EXPIRED';
  return {
    documents: [
      {
        esignatureId: offer.esignatureId,
        status,
        signers: [{ zelk_member_id: exchange.memberId, signer_entity_id: home.residentId }],
      },
    ],
  };
}

const signatureBody = z.strictObject({ esignatureId: z.string(), signerId: z.string() });

function sign({ world, body }: Exchange<z.infer<typeof signatureBody>>) {
  const offer = leaseOffers(world).offers.find(({ esignatureId }) => esignatureId === body.esignatureId);
  if (!offer || body.signerId !== `resident-${offer.apartmentId}`) throw notFound();
  if (offer.signedAt === undefined && stepOf(world, offer) !== 'ready_to_sign') throw closed();
  offer.signedAt ??= world.now().getTime();
  return {};
}

const longDate = (day = '') => new Date(day).toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' });

function leaseDocument(exchange: Exchange) {
  const { listing, leaseId, offer } = requireLease(exchange);
  const { building, apartment } = listing;
  const isRenewal = exchange.query.get('leaseEventType') === 'lease_renewal';
  const terms = isRenewal ? offer && chosenOption(offer) : leaseDetailsOf(exchange.world, leaseId, listing);
  if (!terms) throw notFound();
  const isOffer = offer && (isRenewal || offer.kind === 'new_lease');
  return pdfAnswer({
    title: isRenewal ? 'Lease Renewal Agreement' : 'Residential Lease Agreement',
    subtitle: `${building.name}, ${building.address.street}, Unit ${apartment.name}`,
    blocks: [
      {
        rows: [
          ['Landlord', building.manager.name],
          ['Residents', apartment.tenants.map(({ firstName, lastName }) => `${firstName} ${lastName}`).join(', ')],
          ['Term', `${longDate(terms.startDate)} to ${longDate(terms.endDate)}`],
          ['Monthly rent', formatCents(terms.monthlyRentCents ?? 0)],
          ['Status', isOffer && !isComplete(exchange.world, offer) ? 'Awaiting signatures' : 'Signed by all parties'],
        ],
      },
      { heading: 'Rent and fees' },
      {
        paragraph:
          'Rent is due on the first of each month. Water and sewer, and any optional services the residents add, are billed with the rent.',
      },
      { heading: 'Care of the home' },
      {
        paragraph:
          'Residents keep the home in good condition and report needed repairs promptly. The landlord gives 24 hours’ notice before entering, except in an emergency.',
      },
      { heading: 'Renewal and move-out' },
      {
        paragraph:
          'The landlord sends any renewal offer at least 60 days before the term ends. Residents who don’t renew return all keys by the last day of the term.',
      },
    ],
  });
}

const signingEvents = piece('lease-signing-events', (): object[] => []);
const accountLinks = piece('application-account-links', (): string[] => []);

export const leaseOfferRoutes: Route[] = [
  ...awardRoutes,
  apiRoute('GET', '/resident-loyalty/lease-renewal/offer', (exchange) =>
    renewalsOf(exchange).map((offer) => toRenewalOffer(exchange.world, offer)),
  ),
  {
    ...apiRoute('GET', '/public/lease-renewal/offer/:offerEventId', ({ world, params }) => {
      const offer = leaseOffers(world).offers.find(
        ({ id, kind }) => id === params.offerEventId && kind === 'lease_renewal',
      );
      if (!offer) throw notFound();
      return toRenewalOffer(world, offer);
    }),
    auth: false,
  },
  apiRoute('POST', '/resident-loyalty/lease-renewal/selection', selectRenewal, selectionBody),
  apiRoute(
    'PUT',
    '/resident-loyalty/lease/:leaseId/reward',
    changeReward,
    z.strictObject({ selectedBundleId: z.string() }),
  ),
  apiRoute('GET', '/listing/lease/:leaseId/document', leaseDocument),
  apiRoute('GET', '/listing/lease/:leaseId/document/signing-status', signingStatus),
  apiRoute(
    'POST',
    '/listing/lease/:leaseId/signing-event',
    ({ world, memberId, params }, body) => {
      signingEvents(world).push({ ...body, memberId, leaseId: params.leaseId });
      return {};
    },
    z.strictObject({
      event: z.enum([
        'esignature_confirm_lease_renewal',
        'esignature_confirm_new_lease',
        'esignature_document_downloaded_manually',
      ]),
      leaseEventId: z.string().optional(),
      leaseEventType: z.enum(['new_lease', 'lease_renewal']).optional(),
      esignatureId: z.string().optional(),
    }),
  ),
  apiRoute('GET', '/listings/properties/:propertySlug/application-fields', () => ({
    fields: [{ applicationField: { rawName: 'Move-in date', required: true, format: 'date' } }],
    groupFields: [
      { rawGroupName: 'Pet Details', instances: [[{ field: { rawName: 'Pet type', choices: ['Cat', 'Dog'] } }]] },
    ],
  })),
  apiRoute(
    'POST',
    '/listings/applications/account-links',
    ({ world, memberId }, { applicationId }) => {
      const link = `${memberId}:${applicationId}`;
      if (accountLinks(world).includes(link)) throw refuse({ status: 409, code: 'ALREADY_LINKED' });
      accountLinks(world).push(link);
      return { applicationId };
    },
    z.strictObject({ applicationId: z.string() }),
  ),
  {
    host: 'partner',
    method: 'POST',
    path: '/e-signature/signatures',
    testOnly: true,
    body: signatureBody,
    handle: sign,
  },
];
