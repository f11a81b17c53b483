import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

interface PassInstructions {
  morvanePriorityPassInstructionsCtaText: string | null;
  priorityPassLogo: { responsiveImage: { src: string; width: number; height: number } | null } | null;
  /** Markdown, one step a line. */
  morvanePriorityPassLinkingInstructions: string | null;
}

export const PRIORITY_PASS_INSTRUCTIONS_QUERY = graphql<{ flightsConfiguration: PassInstructions | null }>(`
  query PriorityPassInstructions {
    flightsConfiguration {
      morvanePriorityPassInstructionsCtaText
      priorityPassLogo { responsiveImage(imgixParams: { fit: max, w: 204, h: 98 }) { src width height } }
      morvanePriorityPassLinkingInstructions
    }
  }
`);

export function usePriorityPassInstructions({ skip = false } = {}) {
  const {
    data,
    loading: isLoading,
    error,
    refetch,
  } = useContentQuery(PRIORITY_PASS_INSTRUCTIONS_QUERY, { skip, useCache: true });
  const record = data?.flightsConfiguration;
  return {
    ctaText: record?.morvanePriorityPassInstructionsCtaText ?? undefined,
    logo: record?.priorityPassLogo?.responsiveImage ?? undefined,
    instructions: record?.morvanePriorityPassLinkingInstructions ?? undefined,
    isLoading,
    error,
    refetch,
  };
}

/** The steps without their numbers, which the screen draws itself. */
export const splitSteps = (instructions = '') =>
  instructions
    .split('\n')
    .map((line) => line.replace(/^\s*(\d+\.|[-*]\s)\s*/, '').trim())
    .filter(Boolean);
