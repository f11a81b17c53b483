/*
 * Loads the offer sheet named in the route and lays out its title, text blocks and optional
 * button. The screen deals with loading, failure and a missing sheet, and mounts OfferSheet only
 * when there is a record. Within the sheet, the route from the CMS decides what the button does,
 * and with that whether the page can do without its own close control.
 */
import { useCmsRoute } from '@app/teams/platform/features/content/cms-route';
import { useContentQuery } from '@core/services/content/use-content-query';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { AMBREL_OFFER_SHEET_QUERY, type OfferSheetRecord } from '../content';
import { AmbrelLogo } from '../parts/AmbrelLogo';
import { MembersGate } from '../parts/MembersGate';
import { PostBlocks } from '../parts/PostContent';

function OfferSheet({ id, title, subtitle, content, ctaText, ctaRoute, hideClose }: OfferSheetRecord) {
  const goBack = useGoBack();
  // Without an open function from the route, the button falls back to goBack and closes the sheet.
  const { open } = useCmsRoute(ctaRoute);
  // A button that leads elsewhere doesn't close the sheet, and the member comes back to it.
  const hasOwnClose = Boolean(ctaText) && !open;
  // hideClose is followed only if the button itself closes the sheet. A record with hideClose and
  // a route that can be opened has hasOwnClose false, so the page keeps its close control; the
  // same goes for a record without ctaText. Otherwise the member would have no visible way out.
  return (
    <Page
      leave={hideClose && hasOwnClose ? 'none' : 'close'}
      testID="ambrel-offer-sheet"
      footer={ctaText && <Button size="large" behavior="fill" content={ctaText} onPress={open ?? goBack} />}
    >
      <AmbrelLogo size="content-5xl" color="action/foreground/content/primary" height={48} contentPosition="left" />
      <Box gap="between-xs">
        {title && (
          <ScreenTitleContext value={true}>
            <Heading.Lg>{title}</Heading.Lg>
          </ScreenTitleContext>
        )}
        <Secondary.Md>{subtitle}</Secondary.Md>
      </Box>
      <PostBlocks blocks={content} blogPost={{ id, title: title ?? '' }} />
    </Page>
  );
}

/** How a claimed benefit is used. */
export default function AmbrelOfferSheetScreen({ route }: ScreenProps<'AmbrelOfferSheet'>) {
  const { id } = route.params;
  const { data, loading, error, refetch } = useContentQuery(AMBREL_OFFER_SHEET_QUERY, {
    variables: { id },
    useCache: true,
  });
  const sheet = data?.ambrelOfferSheet;
  // A sheet that is present is shown whatever the request is doing. Without one, exactly one of
  // the three cases applies: loading comes first, then an error with another try, and a request
  // that ended well but found nothing says that the offer isn't available. The waiting and
  // fallback pages keep their close control in each case.
  return (
    <ThemeProvider colorOptions={{ context: 'home' }}>
      <MembersGate
        loading={
          <Page leave="close">
            <LoadingRows />
          </Page>
        }
      >
        {sheet ? (
          <OfferSheet {...sheet} />
        ) : (
          <Page leave="close">
            {loading && <LoadingRows />}
            {!loading && error && <ErrorState title="We couldn’t load this offer" onRetry={refetch} error={error} />}
            {!loading && !error && <EmptyState icon="gift-regular" title="This offer isn’t available" />}
          </Page>
        )}
      </MembersGate>
    </ThemeProvider>
  );
}
