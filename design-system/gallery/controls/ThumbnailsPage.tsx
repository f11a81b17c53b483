import { View } from 'react-native';
import { AlertDot } from '../../controls/thumbnails/AlertDot';
import { Avatar, type AvatarSize } from '../../controls/thumbnails/Avatar';
import { AvatarGroup } from '../../controls/thumbnails/AvatarGroup';
import { StackedTiltedThumbnails } from '../../controls/thumbnails/StackedTiltedThumbnails';
import { Thumbnail } from '../../controls/thumbnails/Thumbnail';
import { ThumbnailFan, ThumbnailStack } from '../../controls/thumbnails/ThumbnailStack';
import type { ThumbnailSize } from '../../controls/thumbnails/thumbnail-sizes';
import { Icon } from '../../icons/Icon';
import { Specimen } from '../frame/Specimen';
import { dining, fitness } from './pictures/addresses';

const sizes: ThumbnailSize[] = ['xs', 'xs-h', 'sm', 'md', 'lg', 'lg-h', 'xl', '2xl', '3xl'];
const avatars: AvatarSize[] = ['2xs', 'xs', 'small', 'medium', 'large', 'xl', '2xl', '3xl'];

export default function ThumbnailsPage() {
  return (
    <>
      <Specimen title="Sizes" isRow>
        {sizes.map((size) => (
          <Thumbnail key={size} size={size} icon="house-simple-fill" />
        ))}
      </Specimen>
      <Specimen title="Pictures, texts, colors" isRow>
        <Thumbnail variant="image" size="xl" src={dining} />
        <Thumbnail variant="image" size="xl" src={fitness} hasHighlight elevation="elevation2" />
        <Thumbnail variant="text-tile" size="lg" text01="1" />
        <Thumbnail variant="text-tile" size="xl" text01="MAR" text02="14" />
        <Thumbnail
          size="lg"
          icon="fork-knife-vertical-fill"
          backgroundColor="action/background/context-container"
          iconColor="action/foreground/content/context"
        />
        <Thumbnail
          size="lg"
          icon="zelk-coins-fill"
          hasHighlight
          elevation="elevation1"
          backgroundColor="element/background/surface"
        />
      </Specimen>
      <Specimen title="Together" isRow>
        <ThumbnailStack size="lg" hasHighlight thumbnail1={{ src: dining }} thumbnail2={{ src: fitness }} />
        <ThumbnailStack
          size="lg"
          direction="right"
          hasHighlight
          thumbnail1={{ src: dining }}
          thumbnail2={{ src: fitness }}
        />
        <ThumbnailFan size="lg" hasHighlight thumbnails={[{ src: dining }, { src: fitness }, { src: dining }]} />
        <StackedTiltedThumbnails
          thumbnails={[
            { size: 'lg', icon: 'zelk-circle-fill' },
            {
              size: 'lg',
              icon: 'bank-fill',
              backgroundColor: 'action/background/primary',
              iconColor: 'action/foreground/content/on-primary',
            },
          ]}
        />
      </Specimen>
      <Specimen title="Avatars" isRow>
        {avatars.map((size) => (
          <Avatar key={size} size={size} fallback="AM" />
        ))}
        <Avatar size="large" fallback="LN" src={fitness} />
        <Avatar size="large" fallback="??" src="data:image/png,broken" />
        <AvatarGroup accessibilityLabel="Ada, Lin and two more" borderColor="element/background/section">
          <Avatar fallback="AM" src={dining} />
          <Avatar fallback="LN" src={fitness} />
          <Avatar fallback="+2" />
        </AvatarGroup>
      </Specimen>
      <Specimen title="Something new" isRow>
        <View>
          <Icon token="bell-regular" size="content-md" />
          <AlertDot overlayInset={1} borderColor="element/background/section" />
        </View>
        <AlertDot variant="inline" color="visual/accent/accent-success" />
        <AlertDot variant="inline" color="#2447F0" />
      </Specimen>
    </>
  );
}
