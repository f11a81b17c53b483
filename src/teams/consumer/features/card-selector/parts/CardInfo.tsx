import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { CardApplicationUpsellEvents, trackButtonClick } from '@core/features/zelk-card/application-events';
import { openLink } from '@core/services/links/open-link';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { ItemRow, RowGroup, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading, Label } from '@kit/typography/families';
import { toPlatformStyle } from '@kit/typography/TokenText';
import { useRef, useState } from 'react';
import type { CardSelectorProduct, ExclusiveReward } from '../content';
import { SmallPrint, SuperscriptTransformer } from './SuperscriptTransformer';
import { BenefitRow, ExclusiveRewardRow, FeaturedRewardRow } from './tier-rows';

const ACCENT = 'visual/accent/accent-primary';

function WelcomeOffer({ welcomeHeader, welcomeBonus }: CardSelectorProduct) {
  if (!welcomeBonus) return null;
  const { amount, description, descriptionEnding, details, info, titleMarkdown } = welcomeBonus;
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-3xs">
        <Label.Sm color={SECONDARY_COLOR}>{welcomeHeader}</Label.Sm>
        <Markdown>{titleMarkdown}</Markdown>
        <Strong.Md color={ACCENT}>
          <SuperscriptTransformer text={[amount, description].filter(Boolean).join(' ')} color={ACCENT} />
        </Strong.Md>
        <Body.Sm>
          <SuperscriptTransformer text={descriptionEnding} color="element/foreground/content/on-surface" />
        </Body.Sm>
        <SmallPrint text={[details, info].filter(Boolean).join(' ')} />
      </Box>
    </Card>
  );
}

function ExclusiveRewardGroup({ item, title }: { item: ExclusiveReward; title?: string | null }) {
  const sheet = useRef<SheetHandle>(null);
  const name = item.name ?? title ?? 'Rewards';

  function learnMore() {
    trackButtonClick(CardApplicationUpsellEvents.CLICKED_LEARN_MORE);
    sheet.current?.present();
  }

  return (
    <>
      <RowGroup
        title={title ?? name}
        action={
          item.sheetItems?.length ? (
            <ButtonLink content="Learn more" accessibilityLabel={`Learn more about ${name}`} onPress={learnMore} />
          ) : undefined
        }
      >
        {item.rewards?.map((reward) => (
          <ExclusiveRewardRow key={reward.title} {...reward} />
        ))}
      </RowGroup>
      <SmallPrint text={item.footer} />
      <SheetPartial ref={sheet} accessibilityLabel={name}>
        <Box gap="between-sm">
          <Heading.Md>{name}</Heading.Md>
          <Rows>
            {item.sheetItems?.map(({ icon, value, description, helpertext }) => (
              <ItemRow
                key={value}
                icon={icon?.derizName}
                title={value ?? ''}
                note={<SmallPrint text={[description, helpertext].filter(Boolean).join(' ')} />}
              />
            ))}
          </Rows>
          <SmallPrint text={item.sheetFooter} />
        </Box>
      </SheetPartial>
    </>
  );
}

function Benefits({ benefits, benefitsValue, visibleBenefitsCount }: CardSelectorProduct) {
  const [isExpanded, setIsExpanded] = useState(false);
  if (!benefits?.length) return null;
  const count = visibleBenefitsCount ?? benefits.length;
  const toggle = (
    <ButtonLink
      content={isExpanded ? 'Show less' : `See all ${benefits.length}`}
      aria-expanded={isExpanded}
      onPress={() => setIsExpanded(!isExpanded)}
    />
  );
  return (
    <Box gap="between-md">
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <Divider style={{ flexShrink: 1 }} />
        <Icon token="sparkle-regular" size="icon-sm" color={SECONDARY_COLOR} />
        <Divider style={{ flexShrink: 1 }} />
      </Box>
      <SectionHeading title="Benefits" action={benefits.length > count ? toggle : undefined} />
      <Secondary.Sm>{benefitsValue}</Secondary.Sm>
      {(isExpanded ? benefits : benefits.slice(0, count)).map((benefit) => (
        <BenefitRow key={benefit.description} {...benefit} />
      ))}
    </Box>
  );
}

interface Props {
  content: CardSelectorProduct;
  hasGallery: boolean;
  openGallery: () => void;
}

export function CardInfo({ content, hasGallery, openGallery }: Props) {
  const { color, typography } = useZelkTheme().newTheme;
  const { cardName, cardSubtitle, badgeLabel, featuredRewards, exclusiveRewards, footerLinks, footerMarkdown } =
    content;
  return (
    <Box gap="between-xl">
      <Box gap="between-2xs">
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-sm">
          <Heading.Lg>{`Zelk ${cardName}`}</Heading.Lg>
          {badgeLabel ? <Badge content={badgeLabel} color="secondary" size="small" /> : null}
        </Box>
        <Secondary.Sm>{cardSubtitle}</Secondary.Sm>
        {hasGallery && content.mirrorCardDesignImage ? (
          <Box flexDirection="row">
            <ButtonLink content="See both finishes" onPress={openGallery} />
          </Box>
        ) : null}
      </Box>
      <WelcomeOffer {...content} />
      {featuredRewards?.length ? (
        <RowGroup title="What you’ll earn">
          {featuredRewards.map((reward) => (
            <FeaturedRewardRow key={reward.description} {...reward} />
          ))}
        </RowGroup>
      ) : null}
      <Box gap="between-sm">
        {exclusiveRewards?.items?.map((item, index) => (
          <ExclusiveRewardGroup key={item.name} item={item} title={index === 0 ? exclusiveRewards.title : undefined} />
        ))}
        <SmallPrint text={exclusiveRewards?.subtitle} />
      </Box>
      <Benefits {...content} />
      <Box flexDirection="row" flexWrap="wrap" columnGap="between-lg">
        {footerLinks?.map(({ label, url }) => (
          <ButtonLink key={label} size="small" content={label} onPress={() => void openLink(url)} />
        ))}
      </Box>
      <Markdown
        color={color[SECONDARY_COLOR]}
        overrideStyles={{ paragraph: toPlatformStyle(typography.proportional.body.xs.standard) }}
      >
        {footerMarkdown}
      </Markdown>
    </Box>
  );
}
