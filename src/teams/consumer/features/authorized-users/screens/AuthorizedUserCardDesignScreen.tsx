import { Entrance } from '@app/teams/consumer/features/card-application/parts/Entrance';
import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import { formatCardAmount } from '@core/features/zelk-card/format';
import type { CardDesign } from '@core/features/zelk-card/vocabulary';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { CommonActions } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { type CardDesignOption, toCardDesignOption } from '../rules';
import { useCardWithProduct } from '../use-authorized-users';

interface SwatchProps {
  option: CardDesignOption;
  isSelected: boolean;
  onPress: () => void;
}

function Swatch({
  option: { label: name, selectorImageUrl, selectorSubText, isAvailable },
  isSelected,
  onPress,
}: SwatchProps) {
  const isDisabled = isAvailable === false;
  return (
    <PressTarget role="radio" aria-checked={isSelected} isDisabled={isDisabled} onPress={onPress}>
      <Box alignItems="center" gap="between-2xs" style={isDisabled && styles.unavailable}>
        <Box borderColor="action/background/primary" style={[styles.ring, { borderWidth: isSelected ? 2 : 0 }]}>
          <Box aria-hidden bg="element/background/container" style={styles.swatch}>
            <CoreImage source={{ uri: selectorImageUrl }} style={StyleSheet.absoluteFill} />
          </Box>
        </Box>
        <Label.Md color={isSelected ? 'element/foreground/content/on-surface' : SECONDARY_COLOR}>
          {name || 'Card design'}
        </Label.Md>
        <Body.Xs color="validation/foreground/content/success">{selectorSubText}</Body.Xs>
      </Box>
    </PressTarget>
  );
}

export default function AuthorizedUserCardDesignScreen({ route }: ScreenProps<'AuthorizedUserCardDesignScreen'>) {
  const { cardId, formValues } = route.params;
  const { navigation, navigateTo } = useZelkNavigation();
  const { product, ...query } = useCardWithProduct(cardId);
  const [picked, setPicked] = useState(formValues.cardDesign);
  const options = product?.designs.map(toCardDesignOption);
  const available = options?.filter(({ isAvailable }) => isAvailable !== false);
  const chosen = available?.find(({ value }) => value === picked) ?? available?.[0];

  const cost = chosen?.orderCost?.amount
    ? `This design costs ${formatCardAmount(chosen.orderCost.amount)}.`
    : undefined;

  function pick(cardDesign: CardDesign) {
    setPicked(cardDesign);
    // Whoever goes back to correct a detail gets this step anew from the form.
    const form = navigation.getState().routes.find(({ name }) => name === 'AuthorizedUserFormScreen');
    if (form) navigation.dispatch({ ...CommonActions.setParams({ cardDesign }), source: form.key });
  }

  const review = () =>
    navigateTo('AuthorizedUserReviewScreen', {
      ...route.params,
      formValues: { ...formValues, cardDesign: chosen?.value },
    });

  return (
    <Page
      testID="authorized-user-design"
      heading={`Pick a design for ${formValues.firstName}`}
      footer={options && <Button content="Continue" size="large" behavior="fill" onPress={review} />}
    >
      <QueryView query={{ ...query, currentData: options }} errorTitle="We couldn’t load the designs">
        {(loaded) => (
          <>
            <Entrance motion="spring" delay={100} from={{ y: 40 }}>
              <CardFace imageUrl={chosen?.cardArtUrl} width={280} />
            </Entrance>
            <Entrance delay={300} style={styles.choices}>
              <Box
                role="radiogroup"
                aria-label="Design"
                flexDirection="row"
                flexWrap="wrap"
                justifyContent="center"
                gap="between-3xl"
              >
                {loaded.map((option) => (
                  <Swatch
                    key={option.value}
                    option={option}
                    isSelected={option === chosen}
                    onPress={() => pick(option.value)}
                  />
                ))}
              </Box>
              <Secondary.Sm>{chosen?.designOptionsDetails}</Secondary.Sm>
              {cost && <Body.Sm>{cost}</Body.Sm>}
              <SpokenMessage
                id={chosen?.value}
                text={[chosen?.designOptionsDetails, cost].filter(Boolean).join(' ') || undefined}
              />
            </Entrance>
          </>
        )}
      </QueryView>
    </Page>
  );
}

const styles = StyleSheet.create({
  choices: { alignItems: 'center', gap: 16 },
  ring: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  swatch: { width: 40, height: 40, borderRadius: 20, overflow: 'hidden' },
  unavailable: { opacity: 0.5 },
});
