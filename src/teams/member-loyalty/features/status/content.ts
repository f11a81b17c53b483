import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { graphql } from '@core/services/content/graphql';
import type { SheetRecord } from '@core/services/content/records';
import { useContentQuery } from '@core/services/content/use-content-query';

export const STATUS_PROGRESS_SHEET_ID = 'eK-rULWLQAqG8QDrHuaA9w';

export const STATUS_PROGRESS_SHEET_QUERY = graphql<{ allSheets?: SheetRecord[] | null }>(`
  query GetStatusTrackerSheet {
    allSheets(filter: { id: { eq: "${STATUS_PROGRESS_SHEET_ID}" } }) { ${SHEET_FRAGMENT} }
  }
`);

export interface VantorStatus {
  id: string;
  /** A page that shows the Vantor card. */
  splineUrl: string | null;
  sheet: SheetRecord | null;
}

export const VANTOR_INFO_QUERY = graphql<{ vantorStatus?: VantorStatus | null }>(`
  query MyQuery {
    vantorStatus {
      id
      splineUrl
      sheet { ${SHEET_FRAGMENT} }
    }
  }
`);

export interface FastTrackRecord {
  id: string;
  title: string;
  description: string | null;
  icon: { url: string } | null;
  sheet: SheetRecord | null;
}

export interface FastTrackEntry {
  _modelApiKey?: string;
  fastTrack?: FastTrackRecord[] | null;
}

export interface FastTrackSectionRecord {
  title: string | null;
  content?: FastTrackEntry[] | null;
  cardholderContent?: FastTrackEntry[] | null;
}

const CAROUSEL_FRAGMENT = `
  ... on CarouselRecord {
    id
    _modelApiKey
    carouselItemType
    fastTrack {
      _modelApiKey
      id
      title
      description
      icon { url }
      sheet { ${SHEET_FRAGMENT} }
    }
  }
`;

export const FAST_TRACK_QUERY = graphql<{ allSections?: FastTrackSectionRecord[] | null }>(`
  query FastTrackSectionQuery {
    allSections(filter: { id: { eq: "UCMaZc5hT0ymocPSurhIMw" } }) {
      _modelApiKey
      id
      title
      content { ${CAROUSEL_FRAGMENT} }
      cardholderContent { ${CAROUSEL_FRAGMENT} }
    }
  }
`);

/** The sheet that explains how status is earned. */
export const useStatusProgressSheet = () =>
  useContentQuery(STATUS_PROGRESS_SHEET_QUERY, { useCache: true }).data?.allSheets?.[0];

export const useVantorStatus = () =>
  useContentQuery(VANTOR_INFO_QUERY, { useCache: true }).data?.vantorStatus ?? undefined;
