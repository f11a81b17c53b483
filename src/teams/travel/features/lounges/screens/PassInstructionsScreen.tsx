import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { getStaticCardArtUrl } from '@core/features/zelk-card/products';
import { useMorvaneCheck } from '@core/features/zelk-card/use-card';
import { CardProduct } from '@core/features/zelk-card/vocabulary';
import { Logo } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { StyleSheet, View } from 'react-native';
import { LoungeCardButton } from '../parts/LoungeAccess';
import { CARD_IMAGE_HEIGHT, CARD_IMAGE_WIDTH } from '../parts/layout';
import { splitSteps, usePriorityPassInstructions } from '../pass-instructions';

const ON_CARD = 'visual/foreground/content/on-scrim-black';

function Steps({ steps }: { steps: string[] }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View role="list">
      {steps.map((step, index) => (
        <View key={step} role="listitem" style={styles.step}>
          <View style={styles.marker}>
            <View style={styles.number}>
              <Strong.Xxs maxFontSizeMultiplier={1}>{index + 1}</Strong.Xxs>
            </View>
            {index < steps.length - 1 && <View style={styles.line} />}
          </View>
          <View style={styles.text}>
            <Markdown overrideStyles={{ paragraph: styles.paragraph }}>{step}</Markdown>
          </View>
        </View>
      ))}
    </View>
  );
}

export default function PassInstructionsScreen() {
  const styles = useThemedStyles(themedStyles);
  const { isMorvaneCardholder } = useMorvaneCheck();
  const { instructions, isLoading, error, refetch } = usePriorityPassInstructions();
  return (
    <Page
      heading="How your lounge card works"
      description="It comes with the Zelk Morvane Card."
      footer={isMorvaneCardholder && <LoungeCardButton />}
    >
      <View accessible role="img" aria-label="Zelk Morvane Card" style={styles.card}>
        <CoreImage
          source={{ uri: getStaticCardArtUrl(CardProduct.ELBRIN) }}
          alt=""
          useDynamicSizing={false}
          style={StyleSheet.absoluteFill}
        />
        <Logo color={ON_CARD} size={22} />
        <Icon token="contactless-payment-regular" size="content-md" color={ON_CARD} />
      </View>
      {instructions && <Steps steps={splitSteps(instructions)} />}
      {!instructions && isLoading && <LoadingRows count={4} />}
      {!instructions && !isLoading && <ErrorState title="We couldn’t load the steps" onRetry={refetch} error={error} />}
    </Page>
  );
}

const themedStyles = createThemedStyleSheet({
  card: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    width: CARD_IMAGE_WIDTH,
    maxWidth: '100%',
    aspectRatio: CARD_IMAGE_WIDTH / CARD_IMAGE_HEIGHT,
    padding: 20,
    borderRadius: 16,
    alignSelf: 'center',
    overflow: 'hidden',
    // Until the picture is there, and without it.
    backgroundColor: 'theme:visual/background/scrim/scrim-black-alpha/scrim-black-800',
  },
  step: { flexDirection: 'row', gap: 14 },
  marker: { alignItems: 'center' },
  number: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/outline',
  },
  line: { flex: 1, width: 1, backgroundColor: 'theme:element/foreground/contour/divider' },
  text: { flex: 1, paddingBottom: 24 },
  paragraph: { marginVertical: 0 },
});
