import { LyftLogo, PoweredByLyft } from '@app/teams/local-merchants/features/ride-booking/chrome/partner';
import {
  BlacklaneBusinessClassImage,
  LyftCarStandardImage,
  ZelkCarServiceImage,
} from '@core/features/rides/ride-types';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';

const IMAGE_WIDTH = 150;
const IMAGE_ASPECT_RATIO = 1024 / 715;
export const IMAGE_HEIGHT = IMAGE_WIDTH / IMAGE_ASPECT_RATIO;
export const DEFAULT_HEADER_MIN_HEIGHT = '30%';

interface HeaderProps {
  title: string;
  onGoBack: () => void;
  /** The screen's main action. */
  footer?: ReactNode;
  children?: ReactNode;
}

interface PartnerHeaderProps extends HeaderProps {
  imageSrc: string;
  /** Who drives, in words and with the partner's mark. */
  partner: ReactNode;
}

const PartnerHeader = ({ title, imageSrc, partner, onGoBack, footer, children }: PartnerHeaderProps) => (
  <Page onLeave={onGoBack} footer={footer}>
    <Box gap="between-2xl">
      <View style={styles.picture}>
        <CoreImage source={{ uri: imageSrc }} style={StyleSheet.absoluteFill} />
      </View>
      <View style={styles.row}>
        <ScreenTitleContext value={true}>
          <Heading.Lg style={[styles.title, { minWidth: useWordsWidth() }]}>{title}</Heading.Lg>
        </ScreenTitleContext>
        <Box gap="between-xs" alignItems="flex-end">
          {partner}
        </Box>
      </View>
      {children}
    </Box>
  </Page>
);

export const LyftScrollViewHeader = (props: HeaderProps) => (
  <PartnerHeader
    {...props}
    imageSrc={LyftCarStandardImage}
    partner={
      <>
        <PoweredByLyft />
        <LyftLogo size={22} />
      </>
    }
  />
);

export const BlacklaneScrollViewHeader = (props: HeaderProps) => (
  <PartnerHeader
    {...props}
    imageSrc={BlacklaneBusinessClassImage}
    partner={
      <>
        <Secondary.Xs>Powered by</Secondary.Xs>
        <Heading.Xxs>Blacklane</Heading.Xxs>
      </>
    }
  />
);

interface DefaultHeaderProps extends HeaderProps {
  isError?: boolean;
  minHeight?: DimensionValue;
}

/** For an invitation whose partner isn't known, or that couldn't be found. */
export const DefaultScrollViewHeader = ({
  title,
  isError,
  minHeight,
  onGoBack,
  footer,
  children,
}: DefaultHeaderProps) => (
  <Page onLeave={onGoBack} footer={footer}>
    <Box role={isError ? 'alert' : undefined} style={[styles.plain, { minHeight }]}>
      <Icon
        token={isError ? 'warning-circle-regular' : 'car-profile-regular'}
        size="content-xl"
        color={isError ? 'validation/foreground/content/error' : undefined}
      />
      <ScreenTitleContext value={true}>
        <Heading.Lg style={styles.centered}>{title}</Heading.Lg>
      </ScreenTitleContext>
    </Box>
    {children}
  </Page>
);

/** Of the screen that books the program's own car service. */
export const CarServiceHeader = ({ title, onGoBack, footer, children }: HeaderProps) => (
  <Page onLeave={onGoBack} footer={footer}>
    <Box gap="between-sm" alignItems="center">
      <CoreImage
        source={{ uri: ZelkCarServiceImage }}
        alt="Zelk Car Service"
        style={{ width: IMAGE_WIDTH, height: IMAGE_HEIGHT, borderRadius: 12 }}
      />
      <ScreenTitleContext value={true}>
        <Heading.Md>{title}</Heading.Md>
      </ScreenTitleContext>
    </Box>
    {children}
  </Page>
);

const styles = StyleSheet.create({
  picture: { alignSelf: 'center', width: 180, aspectRatio: 1.5, borderRadius: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: 16 },
  title: { flex: 1 },
  plain: { alignItems: 'center', justifyContent: 'flex-end', gap: 12, width: '100%' },
  centered: { textAlign: 'center' },
});
