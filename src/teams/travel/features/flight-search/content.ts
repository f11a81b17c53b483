/*
 * Holds the content queries of the flight search and the hooks that turn their answers into values
 * for the screens. A hook hands its document to useContentQuery, reads down through records that
 * may be null, and returns plain texts, codes or image addresses. The hook for the "powered by"
 * line chains two others: the airline codes come first, and the first ungrouped code then picks
 * the partner. Texts with placeholders are filled in here, so screens receive them ready to show.
 */
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { replaceTemplateVariables } from '@core/services/text/template-variables';
import { TRAVEL_DESTINATION_IMAGE_FRAGMENT_SMALL } from '@travel/image-fragments';

type Text = string | null;
type Picture = { url: Text } | null;
/**
 * Both the record and its fields may be missing, so the hooks read them with optional chaining
 * down to the last step.
 */
type Configuration<Fields> = { flightsConfiguration: Partial<Fields> | null };

const GET_AWARD_PRICING_ELIGIBLE_AIRLINES = graphql<
  Configuration<{
    awardPricingEligibleAirlines: { airlineCode: Text }[];
    awardPricingEligibleAirlinesUngrouped: { airlineCode: Text }[];
  }>
>(`
  query AwardPricingEligibleAirlines {
    flightsConfiguration {
      awardPricingEligibleAirlines { airlineCode }
      awardPricingEligibleAirlinesUngrouped { airlineCode }
    }
  }
`);

/** An airline's loyalty program, which takes transferred points. */
export interface AwardTransferPartner {
  /** The id of its content record, with which its screens open. */
  id: string;
  name: string;
  lpid: string;
  currencyNameShort: Text;
  currencyNameLong: Text;
  partnerSiteUrl: Text;
  awardPricingText: Text;
  /** How award prices name the program, as in "via Flying Blue". */
  awardPricingViaText: Text;
  awardPricingPoweredByLogoLight: Picture;
  awardPricingPoweredByLogoDark: Picture;
}

/**
 * The answer holds at most 100 airlines, and a partner can be found only among those that came
 * back.
 */
const GET_ALL_FLIGHT_AIRLINE_CODES_QUERY = graphql<{
  allFlightAirlineCodes: { airlineCode: Text; transferPartner: AwardTransferPartner | null }[];
}>(`
  query AllFlightAirlineCodes {
    allFlightAirlineCodes(first: 100) {
      airlineCode
      transferPartner {
        id
        name
        lpid
        currencyNameShort
        currencyNameLong
        partnerSiteUrl
        awardPricingText
        awardPricingViaText
        awardPricingPoweredByLogoLight { url }
        awardPricingPoweredByLogoDark { url }
      }
    }
  }
`);

const AWARD_PRICING_BANNER_QUERY = graphql<
  Configuration<{
    awardPricingInfoSheet: {
      title: Text;
      subtitle: Text;
      image: Picture;
      content: { title: Text; body: Text; icon: { derizName: Text } | null; step: number }[] | null;
    };
  }>
>(`
  query AwardPricingBanner {
    flightsConfiguration {
      awardPricingInfoSheet {
        title
        subtitle
        image { url }
        content { title body icon { derizName } step }
      }
    }
  }
`);

const AWARD_PRICING_INSTRUCTIONS_QUERY = graphql<
  Configuration<{
    awardPricingInstructionsSheet: {
      title: Text;
      subtitle: Text;
      content: { id: string; step: number; title: Text }[] | null;
      extraNotes: Text;
      footnote: Text;
    };
  }>
>(`
  query AwardPricingInstructions {
    flightsConfiguration {
      awardPricingInstructionsSheet { title subtitle content { id step title } extraNotes footnote }
    }
  }
`);

const FLIGHT_DIRECT_BOOKING_QUERY = graphql<
  Configuration<{ directBooking: { badgeText: Text; title: Text; description: Text; iconName: Text } }>
>(`
  query FlightDirectBooking {
    flightsConfiguration { directBooking { badgeText title description iconName } }
  }
`);

/**
 * The document spreads DestinationSmall, so the fragment's own text has to be appended to it.
 */
export const FLIGHT_FALLBACK_IMG_QUERY_SMALL = graphql<Configuration<{ bookingFallbackImage: Picture }>>(`
  query FlightFallbackImage { flightsConfiguration { bookingFallbackImage { ...DestinationSmall } } }
  ${TRAVEL_DESTINATION_IMAGE_FRAGMENT_SMALL}
`);

export const FLIGHT_DESTINATION_IMG_QUERY_SMALL = graphql<{ flightDestination: { image: Picture } | null }>(`
  query FlightDestinationImage($iata: String) {
    flightDestination(filter: { iata: { eq: $iata } }) { image { ...DestinationSmall } }
  }
  ${TRAVEL_DESTINATION_IMAGE_FRAGMENT_SMALL}
`);

/** Every reader keeps the answer: the same few documents serve a whole list. */
const kept = { useCache: true } as const;

/**
 * A null or empty code becomes an empty array, which flatMap drops: codes 'AA', null and '' give
 * just ['AA'].
 */
const toCodes = (airlines?: { airlineCode: Text }[]) =>
  (airlines ?? []).flatMap(({ airlineCode }) => airlineCode || []);

/**
 * Both lists are empty until the answer comes, so read isLoading before taking an empty list to
 * mean that no airline is eligible.
 */
export function useAwardPricingEligibleAirlines({ skip = false } = {}) {
  const { data, loading: isLoading } = useContentQuery(GET_AWARD_PRICING_ELIGIBLE_AIRLINES, { ...kept, skip });
  return {
    eligibleAirlineCodes: toCodes(data?.flightsConfiguration?.awardPricingEligibleAirlines),
    ungroupedAirlineCodes: toCodes(data?.flightsConfiguration?.awardPricingEligibleAirlinesUngrouped),
    isLoading,
  };
}

/**
 * One shared array, so that calls without codes get the same reference on each render.
 */
const NO_CODES: string[] = [];

/** The programs of some airlines, and how award prices name each airline's points. */
export function useTransferPartnerByAirline(airlineCodes = NO_CODES, { skip = false } = {}) {
  // The query takes no variables: whichever codes are asked for, the same list is fetched and the
  // matching happens below.
  const { data, loading: isLoading } = useContentQuery(GET_ALL_FLIGHT_AIRLINE_CODES_QUERY, { ...kept, skip });
  const airlines = data?.allFlightAirlineCodes ?? [];
  // Codes match whatever their case. An airline that is unknown or has no partner is left out of
  // transferPartners, so that list can be shorter than airlineCodes and its positions need not
  // line up. Two airlines with the same partner yield it twice.
  const findPartner = (code: string) =>
    airlines.find(({ airlineCode }) => airlineCode?.toLowerCase() === code.toLowerCase())?.transferPartner;
  // The map covers the airlines of the whole answer, not just those asked for, under the code as
  // its record spells it. An empty via text falls through like a missing one: '' with the short
  // name 'Miles' gives 'Miles', and with neither the value is ''.
  return {
    transferPartners: airlineCodes.flatMap((code) => findPartner(code) ?? []),
    airlineToCurrencyMap: new Map(
      airlines.map(({ airlineCode, transferPartner }) => [
        airlineCode ?? '',
        transferPartner?.awardPricingViaText || transferPartner?.currencyNameShort || '',
      ]),
    ),
    isLoading,
  };
}

/** Names the program behind the award prices when there is only one. */
export function useAwardPricingPoweredBy({ skip = false } = {}) {
  const eligible = useAwardPricingEligibleAirlines({ skip });
  const { eligibleAirlineCodes, ungroupedAirlineCodes } = eligible;
  // At most one code; slicing an empty list leaves it empty, which makes the partner query below
  // skip.
  const partnerCodes = ungroupedAirlineCodes.slice(0, 1);
  const { transferPartners, isLoading: isPartnerLoading } = useTransferPartnerByAirline(partnerCodes, {
    skip: skip || partnerCodes.length === 0,
  });
  const [partner] = transferPartners;
  // The partner can be looked up only after the codes are known, so either query under way counts
  // as loading.
  const isLoading = eligible.isLoading || isPartnerLoading;
  const poweredByText = partner?.awardPricingText;
  const poweredByLogoLightUrl = partner?.awardPricingPoweredByLogoLight?.url;
  // Compares counts, not codes: 2 eligible and 2 ungrouped pass, 3 eligible and 2 ungrouped don't,
  // and without ungrouped airlines it is false.
  const hasNoOtherAirline =
    ungroupedAirlineCodes.length > 0 && eligibleAirlineCodes.length <= ungroupedAirlineCodes.length;
  // The line needs both the text and the light logo; the dark logo may be undefined even when
  // showPoweredBy is true.
  return {
    showPoweredBy: !isLoading && Boolean(poweredByText && poweredByLogoLightUrl) && hasNoOtherAirline,
    isLoading,
    poweredByText,
    poweredByLogoLightUrl,
    poweredByLogoDarkUrl: partner?.awardPricingPoweredByLogoDark?.url,
  };
}

export function useAwardPricingBanner() {
  const { data, loading: isLoading } = useContentQuery(AWARD_PRICING_BANNER_QUERY, kept);
  const sheet = data?.flightsConfiguration?.awardPricingInfoSheet;
  // Without a sheet, data stays null or undefined; with one, steps is an array even if the sheet
  // has no content.
  return {
    data: sheet && {
      title: sheet.title,
      subtitle: sheet.subtitle,
      imageUrl: sheet.image?.url,
      steps: (sheet.content ?? []).map(({ title, body, icon, step }) => ({ title, body, icon: icon?.derizName, step })),
    },
    isLoading,
  };
}

/**
 * Taken from the hook's result, so it also includes null and undefined.
 */
export type AwardInfo = ReturnType<typeof useAwardPricingBanner>['data'];

interface InstructionsOptions {
  skip?: boolean;
  /** The transfer bonus in percent. */
  bonusPercentage?: number;
  transferPartner?: Partial<AwardTransferPartner>;
}

export function useAwardPricingInstructions({
  skip = false,
  bonusPercentage = 0,
  transferPartner,
}: InstructionsOptions) {
  const { data, loading: isLoading } = useContentQuery(AWARD_PRICING_INSTRUCTIONS_QUERY, { ...kept, skip });
  const sheet = data?.flightsConfiguration?.awardPricingInstructionsSheet;
  // A missing partner value fills its placeholder with nothing, while the bonus is given with its
  // sign: 25 becomes '25%' and the default '0%'.
  const variables = {
    transferBonusPercentage: `${bonusPercentage}%`,
    shortCurrencyName: transferPartner?.currencyNameShort ?? '',
    longCurrencyName: transferPartner?.currencyNameLong ?? '',
    partnerSiteUrl: transferPartner?.partnerSiteUrl ?? '',
    transferPartnerName: transferPartner?.name ?? '',
  };
  const fill = (text: Text | undefined) => replaceTemplateVariables(text, variables);
  // Unlike the banner's, this data is an object even before the answer comes; steps is then
  // undefined.
  return {
    data: {
      title: fill(sheet?.title),
      subtitle: fill(sheet?.subtitle),
      steps: sheet?.content?.map(({ id, step, title }) => ({ id, step, title: fill(title) })),
      extraNotes: fill(sheet?.extraNotes),
      footnote: fill(sheet?.footnote),
    },
    isLoading,
  };
}

/** What it means that an offer comes straight from its airline. */
export function useDirectBookQuery(airlineName: string) {
  const { data } = useContentQuery(FLIGHT_DIRECT_BOOKING_QUERY, kept);
  const record = data?.flightsConfiguration?.directBooking;
  // Splitting and joining replaces each placeholder, and characters such as $ in a name stay
  // literal. 'Book with {airlineName}' and 'Sky Air' give 'Book with Sky Air'. Without a name the
  // text is empty, so a raw placeholder isn't shown.
  const name = (text: Text | undefined) => (airlineName ? (text ?? '').split('{airlineName}').join(airlineName) : '');
  return {
    icon: record?.iconName,
    badgeLabel: record?.badgeText,
    descriptionText: name(record?.description),
    titleText: name(record?.title),
  };
}

export function useDestinationImage(iataCode: string) {
  const fallback = useContentQuery(FLIGHT_FALLBACK_IMG_QUERY_SMALL, kept);
  const destination = useContentQuery(FLIGHT_DESTINATION_IMG_QUERY_SMALL, { ...kept, variables: { iata: iataCode } });
  const own = destination.data?.flightDestination?.image?.url;
  // Can still be true when imageUrl is set, as the destination's own image may arrive before the
  // fallback.
  const isLoading = fallback.loading || destination.loading;
  return {
    // Not the fallback while the destination's own may still come.
    imageUrl:
      own ??
      (destination.loading ? undefined : fallback.data?.flightsConfiguration?.bookingFallbackImage?.url) ??
      undefined,
    isLoading,
  };
}
