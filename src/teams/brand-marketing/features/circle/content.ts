/*
 * Assembles the GraphQL texts for the circle's content from string fragments that are interpolated
 * into one another when the module loads. Field lists for pictures, videos and tags go into larger
 * fragments, and these end up in the queries for the request flow, the feed, its filters and an
 * offer sheet. A fragment must stand above the code that uses it, since a const can't be read
 * before its own line has run. The result types are stated separately, so a change of fields in a
 * text has to be repeated in its record type.
 */
import { EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT } from '@core/services/content/fragments/editorial-highlight-text';
import { EDITORIAL_TEXT_RECORD_FRAGMENT } from '@core/services/content/fragments/editorial-text';
import { ICON_FRAGMENT } from '@core/services/content/fragments/icon';
import { ROUTE_FRAGMENT } from '@core/services/content/fragments/route';
import { graphql } from '@core/services/content/graphql';
import type { RouteRecord } from '@core/services/content/records';
import type { AmbrelTag, BlogPost, PostBlock, RequestFlowRecord } from './types';

/**
 * Asks for a 4:3 crop of 800 by 600 around the focal point, whatever the proportions of the
 * original. The plain url beside it is not affected, and that is what AmbrelLogo draws, so logos
 * keep their shape.
 */
const RESPONSIVE_IMAGE = `
  responsiveImage(imgixParams: { fm: jpg, fit: crop, w: 800, h: 600, crop: focalpoint }) {
    src width height alt base64 srcSet webpSrcSet
  }
`;

export const AMBREL_ASSET_FRAGMENT = `url alt ${RESPONSIVE_IMAGE}`;

export const AMBREL_VIDEO_FRAGMENT = `
  url
  alt
  video { streamingUrl thumbnailUrl mp4Url(res: medium) }
  ${RESPONSIVE_IMAGE}
`;

export const AMBREL_QUESTION_FRAGMENT = 'questionId required body multiline characterLimit';

export const AMBREL_FRAGMENT = `
  _modelApiKey
  id
  ambrelLogoAnimation { ${AMBREL_VIDEO_FRAGMENT} }
  introBody
  introVideo { ${AMBREL_VIDEO_FRAGMENT} }
  backgroundVideo { ${AMBREL_VIDEO_FRAGMENT} }
  zelkLogo { ${AMBREL_ASSET_FRAGMENT} }
  ambrelLogo { ${AMBREL_ASSET_FRAGMENT} }
  ambrelLightmodeLogo { ${AMBREL_ASSET_FRAGMENT} }
  accessHeading
  ambrelFeatures { ${EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT} }
  applicationBody
  questions { ${AMBREL_QUESTION_FRAGMENT} }
  terms
  submittedBody
`;

/**
 * AmbrelLogo runs this query as well, just for the two logos, so those fields are needed beyond
 * the entry pages.
 */
export const AMBREL_ENTRY_QUERY = graphql<{ ambrelRequestFlow: RequestFlowRecord | null }>(`
  query AmbrelEntry {
    ambrelRequestFlow { ${AMBREL_FRAGMENT} }
  }
`);

export const AMBREL_TAG_FRAGMENT = `
  ... on TagRecord {
    id
    name
    displayName
    icon { ${ICON_FRAGMENT} }
    ambrelEmptyFeedTitle
    ambrelEmptyFeedDescription
  }
`;

export const AMBREL_ICON_LIST_ITEM_BLOCK_FRAGMENT = `
  ... on IconListItemRecord {
    id
    _modelApiKey
    text
    description
    iconLink { ${ICON_FRAGMENT} }
  }
`;

export const AMBREL_ICON_LIST_FRAGMENT = `
  ... on IconListRecord {
    id
    _modelApiKey
    title
    iconListItem { ${AMBREL_ICON_LIST_ITEM_BLOCK_FRAGMENT} }
  }
`;

/**
 * PostBlocks picks a component by _modelApiKey and draws nothing for a kind it doesn't know. A new
 * kind therefore needs both a fragment here and a branch there.
 */
const CONTENT_BLOCKS = `
  ${EDITORIAL_TEXT_RECORD_FRAGMENT}
  ${AMBREL_ICON_LIST_FRAGMENT}
  ... on AmbrelVideoRecord {
    id
    _modelApiKey
    video { ${AMBREL_VIDEO_FRAGMENT} }
  }
`;

/**
 * Both bodies of a post come with the feed: PostContent draws feedContent in the list and content
 * on the post's own page.
 */
export const AMBREL_FEED_FRAGMENT = `
  id
  posts {
    id
    title
    inFeedTitle
    authorName
    authorDescription
    authorHeadshot { ${AMBREL_ASSET_FRAGMENT} }
    tags { ${AMBREL_TAG_FRAGMENT} }
    publishDateTime
    pinned
    audienceId
    feedContent { ${CONTENT_BLOCKS} }
    content { ${CONTENT_BLOCKS} }
    campaignId
    benefitTileTitle
    benefitTileDescription
    benefitIcon { ${ICON_FRAGMENT} }
    benefitEndDateTime
    benefitCtas { state ctaText sheetId }
  }
`;

export const AMBREL_FEED_QUERY = graphql<{ ambrelFeed: { id: string; posts: BlogPost[] } | null }>(`
  query AmbrelFeed {
    ambrelFeed { ${AMBREL_FEED_FRAGMENT} }
  }
`);

/**
 * Reads the same feed record without its posts, so the tags can be had without loading the bodies
 * of the posts.
 */
export const AMBREL_FILTERS_QUERY = graphql<{ ambrelFeed: { filters: AmbrelTag[] } | null }>(`
  query AmbrelFilters {
    ambrelFeed {
      filters { ${AMBREL_TAG_FRAGMENT} }
    }
  }
`);

/**
 * The texts, the route and hideClose can each be null, while content is a list that may be empty.
 */
export interface OfferSheetRecord {
  id: string;
  title: string | null;
  subtitle: string | null;
  content: PostBlock[];
  ctaStyle: string | null;
  ctaText: string | null;
  ctaRoute: RouteRecord | null;
  hideClose: boolean | null;
}

export const AMBREL_OFFER_SHEET_FRAGMENT = `
  ... on SheetRecord {
    id
    __typename
    _modelApiKey
    ctaStyle
    ctaText
    ctaRoute { ${ROUTE_FRAGMENT} }
    content { ${CONTENT_BLOCKS} }
    title
    subtitle
    hideClose
  }
`;

export const AMBREL_OFFER_SHEET_QUERY = graphql<{ ambrelOfferSheet: OfferSheetRecord | null }>(`
  query AmbrelOfferSheetQuery($id: ItemId) {
    ambrelOfferSheet(filter: { id: { eq: $id } }) { ${AMBREL_OFFER_SHEET_FRAGMENT} }
  }
`);
