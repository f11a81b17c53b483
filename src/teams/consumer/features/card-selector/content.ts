import { graphql } from '@core/services/content/graphql';

type Optional<Key extends string> = { [Name in Key]?: string | null };

export type Reward = Optional<'title' | 'value' | 'label' | 'description' | 'preText' | 'subtitle' | 'titleMarkdown'>;

export type Benefit = Optional<'value' | 'description' | 'helpertext'>;

export interface ExclusiveReward extends Optional<'name' | 'sheetStyle' | 'sheetFooter' | 'footer'> {
  rewards?: Reward[] | null;
  sheetItems?: (Benefit & { icon?: { derizName?: string } | null })[] | null;
}

export interface CardSelectorProduct
  extends Optional<
    | 'tier'
    | 'cardSubtitle'
    | 'imageUrl'
    | 'heroImageUrl'
    | 'heroImageDesktop'
    | 'badgeLabel'
    | 'buttonText'
    | 'welcomeHeader'
    | 'mirrorCardDesignImage'
    | 'mirrorCardDesignDescription'
    | 'benefitsValue'
    | 'footerMarkdown'
  > {
  cardName: string;
  welcomeBonus?: Optional<'amount' | 'description' | 'descriptionEnding' | 'details' | 'info' | 'titleMarkdown'> | null;
  featuredRewards?: Reward[] | null;
  exclusiveRewards?: (Optional<'title' | 'subtitle'> & { items?: ExclusiveReward[] | null }) | null;
  benefits?: Benefit[] | null;
  visibleBenefitsCount?: number | null;
  footerLinks?: { label: string; url: string }[] | null;
}

export const CARD_SELECTOR_QUERY = graphql<{ allZelkCardSelectorProducts: CardSelectorProduct[] }>(`
  query CardProducts {
    allZelkCardSelectorProducts(orderBy: position_ASC) {
      tier
      cardName
      cardSubtitle
      imageUrl
      heroImageUrl
      heroImageDesktop
      badgeLabel
      buttonText
      welcomeHeader
      welcomeBonus { amount description descriptionEnding details info newBlock titleMarkdown }
      featuredRewards { value label description preText subtitle }
      exclusiveRewards {
        title
        subtitle
        items {
          name
          rewards { title value label description preText subtitle titleMarkdown }
          sheetStyle
          sheetFooter
          footer
          sheetItems { value description helpertext icon { derizName } }
        }
      }
      mirrorCardDesignImage
      mirrorCardDesignDescription
      benefits { value description helpertext }
      benefitsValue
      visibleBenefitsCount
      footerLinks { label url }
      footerMarkdown
    }
  }
`);
