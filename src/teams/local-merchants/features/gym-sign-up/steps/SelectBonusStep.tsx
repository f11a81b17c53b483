import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { EQUINOX_TERMS_URL } from '@core/features/gym/constants';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useEquinoxBenefits } from '../../gym/content';
import { type SignUpBonusOption, useSelectBonusStep } from '../../gym/flow/bonuses';
import { useEquinoxFlow } from '../../gym/flow/flow';
import { CutoutDivider, SignUpBenefits } from '../../gym/parts/SignUpBenefits';
import { StepPage } from './StepPage';

interface SectionProps {
  options: SignUpBonusOption[];
  selectedId: string | null;
  onSelect: (id: string) => void;
}

const SelectSignUpBonusSection = ({ options, selectedId, onSelect }: SectionProps) => (
  <Box role="radiogroup" aria-label="Sign-up bonus" gap="between-md">
    {options.map(({ id, title, description }) => {
      const isSelected = id === selectedId;
      return (
        <PressTarget
          key={id}
          role="radio"
          aria-checked={isSelected}
          aria-label={`${title}. ${description}`}
          onPress={() => onSelect(id)}
        >
          <Box
            flexDirection="row"
            gap="between-md"
            p="padding-3xl"
            radius="radius-lg"
            borderWidth="stroke-sm"
            bg="element/background/surface"
            borderColor={
              isSelected ? 'action/foreground/contour/outline-primary' : 'element/foreground/contour/divider'
            }
          >
            <Radio isSelected={isSelected} removePadding />
            <Box flex={1} gap="between-2xs">
              <Strong.Xs>{title}</Strong.Xs>
              <Secondary.Sm>{description}</Secondary.Sm>
            </Box>
          </Box>
        </PressTarget>
      );
    })}
  </Box>
);

export function SelectBonusStep() {
  const { stepData, setSelectedBonus, goToNextStep } = useEquinoxFlow();
  const { benefits } = useEquinoxBenefits();
  const { signUpBonuses, selectedBonusId, handleSelectBonus, handleContinue } = useSelectBonusStep({
    stepData,
    setSelectedBonus,
    goToNextStep,
  });

  /** Kept at once, for whoever goes back a step before they continue. */
  function select(id: string) {
    handleSelectBonus(id);
    const bonus = signUpBonuses.find((one) => one.id === id);
    if (bonus) setSelectedBonus(bonus);
  }

  return (
    <StepPage
      heading="Pick your sign-up bonus"
      description="It’s on us, for joining with Zelk."
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          offReason={selectedBonusId === null && 'Choose a bonus'}
          onPress={handleContinue}
        />
      }
    >
      <SelectSignUpBonusSection options={signUpBonuses} selectedId={selectedBonusId} onSelect={select} />
      {benefits.length > 0 && (
        <>
          <CutoutDivider />
          <SignUpBenefits benefits={benefits} />
        </>
      )}
      <TextWithLinks
        TextComponent={Body.Xs}
      >{`One bonus per new member. [See the terms](${EQUINOX_TERMS_URL})`}</TextWithLinks>
    </StepPage>
  );
}
