import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';

/** In place of the gallery where a build has none. */
export default function GalleryDisabled() {
  return (
    <Box flex={1} alignItems="center" justifyContent="center" p="padding-7xl" bg="element/background/section">
      <Body.Md style={{ textAlign: 'center' }}>The component gallery is disabled in this build.</Body.Md>
    </Box>
  );
}
