import { getMerchantImageUrls } from '@core/features/merchants/rules';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DiningCheckoutFAQTermsLink } from '../../dining-checkout/parts/DiningCheckoutFAQTermsLink';
import { DiningBackupImage } from '../../restaurant-search/backup-image';
import { USUAL_TEXTS, useGuestCheckoutCmsData } from '../content';
import type { useLandingScreen } from '../use-landing-screen';
import { CheckoutLoadingOverlay } from './CheckoutLoadingOverlay';
import { RestaurantSelectionSheet } from './RestaurantSelectionSheet';

/** Dark enough for white text on a white tablecloth. */
const SCRIM = { colors: ['#00000033', '#000000A6', '#000000D9'], locations: [0, 0.45, 1] } as const;

/** The restaurant's picture, darkened so that the title can stand on it. */
const RestaurantBackground = ({ uri }: { uri?: string }) => (
  <Box bg="action/background/context-container" style={StyleSheet.absoluteFill}>
    <CoreImage source={uri ? { uri } : DiningBackupImage} style={StyleSheet.absoluteFill} />
    <LinearGradient {...SCRIM} style={StyleSheet.absoluteFill} />
  </Box>
);

/** Where a guest says whose check they want to pay. */
export function Landing({ landing }: { landing: ReturnType<typeof useLandingScreen> }) {
  const { data = USUAL_TEXTS } = useGuestCheckoutCmsData();
  const [isChoosing, setChoosing] = useState(false);
  const { restaurant, problem, isSearching } = landing;
  const { name, streetAddress } = restaurant?.entityData ?? {};
  return (
    <Page
      footer={
        <Button
          content={data.landingPageButtonLabel}
          size="large"
          behavior="fill"
          isLoading={isSearching}
          onPress={() => void landing.viewCheck()}
        />
      }
    >
      <ThemeProvider colorOptions={{ context: 'dining', mode: 'dark' }}>
        <View style={styles.hero}>
          <RestaurantBackground uri={restaurant && getMerchantImageUrls(restaurant)[0]} />
          <Icon token="fork-knife-fill" size="content-lg" />
          <ScreenTitleContext value={true}>
            <Heading.Xl>{data.landingPageTitle}</Heading.Xl>
          </ScreenTitleContext>
          <Secondary.Sm color="element/foreground/content/on-surface">{data.landingPageDescription}</Secondary.Sm>
        </View>
      </ThemeProvider>
      <RowGroup>
        <LinkRow
          icon="storefront-regular"
          title={name ?? data.restaurantSelectionButtonLabel}
          note={name ? streetAddress : data.restaurantSelectionCaption}
          onPress={() => setChoosing(true)}
        />
      </RowGroup>
      {problem?.field === 'restaurant' && <ErrorText>{problem.text}</ErrorText>}
      <TextEntry
        label={data.checkNumberInputCaption}
        placeholder="1042"
        inputMode="numeric"
        maxLength={12}
        returnKeyType="go"
        value={landing.checkNumber}
        onChangeText={landing.setCheckNumber}
        onSubmitEditing={() => void landing.viewCheck()}
        hasError={problem?.field === 'number'}
        helperText={problem?.field === 'number' ? problem.text : undefined}
      />
      <DiningCheckoutFAQTermsLink />
      <RestaurantSelectionSheet
        caption={data.restaurantSelectionCaption}
        show={isChoosing}
        close={() => setChoosing(false)}
        onChoose={landing.setRestaurant}
      />
      {isSearching && <CheckoutLoadingOverlay text="Finding your check" />}
    </Page>
  );
}

const styles = StyleSheet.create({
  hero: { gap: 8, minHeight: 220, padding: 20, borderRadius: 16, overflow: 'hidden', justifyContent: 'flex-end' },
});
