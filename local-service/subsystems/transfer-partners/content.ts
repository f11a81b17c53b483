// biome-ignore-all lint/suspicious/noTemplateCurlyInString: editors write placeholders this way
import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { type ContentField, matching } from '../../kit/content.ts';
import { paragraph } from '../content-home/records.ts';
import { STATUS_LEVELS } from '../loyalty/status-levels.ts';
import { motifUrl, pictureUrl } from '../pictures/catalog.ts';
import { UNITED_CARD_BIN } from './partner-cards.ts';
import { bonusPeriodOf, PARTNERS, type Partner, partnerOf, tierBonusOf, VIRGIN } from './partners.ts';
import { MATCHES, type Match } from './status-match.ts';

/**
 * Used for light and dark backgrounds alike, so a partner has one wordmark.
 */
const logoOf = ({ shortName }: Partner) => ({
  url: pictureUrl('logo', 'wordmark', shortName, { width: 150, height: 100 }),
});

/**
 * Builds the part of a partner that does not depend on the date. `partnerPageOf` spreads the
 * result and adds the bonus period and the longer texts.
 */
export function partnerRecordOf(partner: Partner): LoyaltyPartnerRecord {
  // Partners without a step of their own transfer in steps of 1000, which the description shows as
  // "1,000".
  const { lpid, slug, name, shortName, partnerType, currency, blurb, bonusMonth, isHotel, increment = 1000 } = partner;
  const icon = { url: pictureUrl('logo', 'mark', shortName, { width: 128, height: 128 }) };
  // Worked out for every partner, but returned only if the partner has a bonus month.
  const tierBonuses = STATUS_LEVELS.map(({ _modelApiKey, id, order, statusName, displayName }) => ({
    tier: { _modelApiKey, id, order, statusName, displayName },
    bonusType: 'PERCENTAGE',
    bonusAmount: tierBonusOf(order),
  }));
  // `bonusMonth` has three cases, and 0 is a real value, so it is compared strictly. At 0 the
  // record has both `transferBonus` and the tiered list; at another number `transferBonus` is null
  // but the list stays; when undefined, the list is empty too. A mere truth test would treat 0
  // like a partner without a bonus.
  return {
    _modelApiKey: 'loyalty_partner',
    enabled: true,
    employeeOverride: false,
    logo: logoOf(partner),
    logoDark: logoOf(partner),
    loyaltyPartnerIcon: icon,
    loyaltyPartnerIconDark: icon,
    heroImage: { url: motifUrl(partner.motif, slug, { width: 780, height: 340 }) },
    id: slug,
    lpid,
    name,
    shortName,
    longName: name,
    loyaltyType: isHotel ? 'HOTEL' : 'AIRLINE',
    comingSoon: false,
    description: `Link your account once, then transfer in steps of ${increment.toLocaleString('en-US')} points. Book your ${isHotel ? 'stay' : 'flight'} directly with ${shortName}.`,
    currencyNameLong: currency === 'Avios' ? currency : `${shortName} ${currency}`,
    currencyNameShort: currency,
    partnerType,
    transferBonus: bonusMonth === 0 ? tierBonusOf(1) : null,
    enrollmentUrl: `/-/partner/loyalty/join/${lpid}`,
    enableOneClickEnrollment: false,
    hideCtas: false,
    slug,
    pointConversionRatio: partner.ratio ?? 1,
    tieredTransferBonuses: bonusMonth === undefined ? [] : tierBonuses,
    shortDescription: blurb,
  };
}

/**
 * Needs the partner's short name, so it looks the partner up by the match's `lpId`.
 */
const statusNameOf = ({ lpId, partnerTier }: Match) => `${partnerOf(lpId).shortName} ${partnerTier}`;

/**
 * A match without a minimum gives an explicit null for the amount.
 */
const statusMatchSectionOf = (match: Match) => ({
  statusName: statusNameOf(match),
  terms: [
    paragraph(
      'terms',
      'You can match once with each partner. The partner grants the status, and its program rules apply. After 12 months, you’ll need to qualify with the partner to keep it.',
    ),
  ],
  statusLength: '12 months',
  minimumTransferAmount: match.minimumTransfer ?? null,
  splashModal: {
    id: `status-match-${match.lpId}`,
    title: 'How status match works',
    content: [paragraph('splash', 'Our partners honor your Zelk status with a year of their own, at no extra cost.')],
    ctaText: 'Got it',
  },
});

function partnerPageOf(partner: Partner, now: Date) {
  const { lpid, name, shortName } = partner;
  // May be undefined, in which case the start and end times below are undefined as well.
  const period = bonusPeriodOf(partner, now);
  // The page shows the first match only, while `statusMatchProgramOf` lists them all. `matchesAt`
  // is a constant defined further down; this works because pages are built on request, after the
  // module has loaded.
  const match = matchesAt(partner)[0];
  // Placeholders such as TRANSFER_BONUS must reach the client unfilled. Template strings therefore
  // escape the dollar sign with a backslash; without it, the code would look for a variable of
  // that name. Strings in single quotes need no escape.
  return {
    ...partnerRecordOf(partner),
    content: [paragraph('timing', 'Most transfers arrive within minutes, but some can take up to 48 hours.')],
    transferTerms: `Transfers are final and can’t be reversed. Once they arrive, your points follow the ${name} program rules.`,
    unlinkingInstructions: `Anything you’ve already transferred stays with ${shortName}. You can link again anytime.`,
    unlinkingUrl: lpid === VIRGIN ? `/-/partner/loyalty/unlink/${lpid}` : null,
    bonusStartTime: period?.start,
    bonusEndTime: period?.end,
    memberDetailKeyLabels: [],
    statusMatch: match && statusMatchSectionOf(match),
    upgradeDescription: `Use Zelk Cash to raise your ${shortName} transfer bonus to \${TRANSFER_BONUS} until this offer ends.`,
    upgradeDateLocked: 'Once this offer starts, you can use Zelk Cash to raise your bonus to ${TRANSFER_BONUS}.',
    upgradeCashLocked: 'You need ${ZELK_CASH_REQUIRED} more in Zelk Cash to unlock a ${TRANSFER_BONUS} bonus.',
    upgradeDateLockedCta: 'Not available yet',
    upgradeCashLockedCta: 'Not enough Zelk Cash',
  };
}

/**
 * Carries the texts for both the pending and the active state, so the client can switch between
 * them without asking again. `dynamicValues` holds the replacements for the placeholders STATUS
 * and REQUIREMENT, which occur here and in the steps of the program.
 */
function statusMatchVariantOf(match: Match) {
  const { lpId, partnerTier, minimumTransfer, benefits } = match;
  const partner = partnerOf(lpId);
  const name = statusNameOf(match);
  // The same picture serves the offer, the pending state and the active state.
  const image = { url: pictureUrl('card', 'payment', name, { width: 400, height: 252 }) };
  const benefitsBlock = {
    id: 'benefits',
    _modelApiKey: 'benefits_block',
    topBenefits: benefits.map((text) => ({ id: text, _modelApiKey: 'icon_list_item', text, tiers: [] })),
    additionalBenefits: [],
  };
  return {
    title: `Get ${name}`,
    partnerTier,
    image,
    logoLight: logoOf(partner),
    logoDark: logoOf(partner),
    isTransferRequired: minimumTransfer !== undefined,
    statusMatchCtaActive: 'Transfer points',
    statusMatchCtaPending: 'Request received',
    statusMatchDescriptionActive: 'Your ${STATUS} benefits are ready to use.',
    statusMatchDescriptionPending: `${partner.shortName} is setting up your \${STATUS} status.`,
    statusMatchName: name,
    statusMatchTitleActive: `You’re ${name}`,
    statusMatchTitlePending: 'Your status is on its way',
    statusMatchImageActive: image,
    statusMatchImagePending: image,
    content: [benefitsBlock],
    statusMatchTilesPending: [],
    confirmationText: `We’ll email you as soon as ${partner.shortName} confirms your \${STATUS} status.`,
    dynamicValues: {
      STATUS: partnerTier,
      REQUIREMENT: minimumTransfer
        ? `Transfer at least ${minimumTransfer.toLocaleString('en-US')} points`
        : 'Send your request',
    },
  };
}

/**
 * The key is spelled `lpid` on a partner and `lpId` on a match. The result may be empty, which
 * callers have to allow for.
 */
const matchesAt = ({ lpid }: Partner) => MATCHES.filter(({ lpId }) => lpId === lpid);

function statusMatchProgramOf(partner: Partner) {
  const { lpid, shortName } = partner;
  // STATUS and REQUIREMENT stay open because one program can have several variants, each with its
  // own tier and minimum. With a minimum of 50000, the second step would read "Transfer at least
  // 50,000 points".
  const steps = [`Link your ${shortName} account`, '${REQUIREMENT}', 'Enjoy ${STATUS} status for 12 months'];
  return {
    lpid,
    description: `Zelk members with Gold status or higher get a year of **${shortName} \${STATUS}**, on us.`,
    steps: steps.map((title, index) => ({
      id: `step-${index}`,
      title,
      icon: { url: pictureUrl('icon', 'sparkle', `step-${index}`, { width: 96, height: 96 }) },
    })),
    variants: matchesAt(partner).map(statusMatchVariantOf),
  };
}

/**
 * The card's number prefix is imported from `partner-cards.ts`, not repeated, so this content
 * cannot drift from the value there.
 */
const unitedCard = {
  partnerId: 'UNITED',
  cardProduct: 'UNITED_CARD',
  title: 'Your United card is linked',
  cardName: 'United card',
  cardImage: { responsiveImage: { src: pictureUrl('card', 'payment', 'United'), width: 185, height: 117 } },
  description: 'Earn 2 United miles per $1 when you pay rent with this card, at properties that accept it.',
  cardDisclaimer: 'Miles are awarded by United. A card fee may apply.',
  cardBin: UNITED_CARD_BIN,
  cardNumberValidationError: 'That doesn’t look like a United card number.',
  termsAndConditions: 'Miles post to your MileagePlus account after your payment clears.',
};

/**
 * Shares its `cardProduct` with `unitedCard`, which ties the two records together; change both at
 * once.
 */
const unitedMembershipLink = {
  cardProduct: 'UNITED_CARD',
  title: 'Add your MileagePlus number',
  description: 'Tell us where to send the miles you earn with your United card.',
  inputLabel: 'MileagePlus number',
  inputPlaceholder: 'AB123456',
};

export const transferPartnerContent: ContentField[] = [
  {
    name: 'loyaltyPartner',
    // The pages are finished before `matching` sees them, so the arguments are held against the
    // fields of the page, not those of the raw partner. If nothing remains, the result is
    // undefined.
    resolve: ({ args, now }) =>
      matching(
        PARTNERS.map((partner) => partnerPageOf(partner, now())),
        args,
      )[0],
  },
  {
    name: 'allStatusMatchPrograms',
    // Partners without a status match would give a program with no variants, so they are left out.
    resolve: () => PARTNERS.map(statusMatchProgramOf).filter(({ variants }) => variants.length > 0),
  },
  { name: 'partnerCardLink', resolve: ({ args }) => matching([unitedCard], args)[0] },
  { name: 'partnerCardMembershipLink', resolve: ({ args }) => matching([unitedMembershipLink], args)[0] },
];
