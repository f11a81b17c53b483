import { ScrollView } from 'react-native';
import { Icon } from '../icons/Icon';
import { Box } from '../styles/Box';
import { ThemeProvider } from '../theme/ThemeProvider';
import { Body, Display, Heading, Label } from '../typography/families';
import { useKitFonts } from '../typography/fonts';

export default function Gallery() {
  const hasFonts = useKitFonts();
  if (!hasFonts) return null;
  return (
    <ThemeProvider>
      <ScrollView>
        <Box p="padding-4xl" gap="between-md" bg="element/background/section">
          <Display.Md>$2,140</Display.Md>
          <Heading.Lg>Around your home</Heading.Lg>
          <Label.Md>Label</Label.Md>
          <Body.Md>Body</Body.Md>
          <Icon token="house-simple-fill" />
          <Icon token="fork-knife-vertical-fill" color="element/foreground/content/on-surface-context" />
          <Icon token="nothing-fill" />
        </Box>
      </ScrollView>
    </ThemeProvider>
  );
}
