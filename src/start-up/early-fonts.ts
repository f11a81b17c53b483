import { loadTextFonts } from '@kit/typography/fonts';

// The first screen waits for the fonts, so they load while the rest of the app's modules run.
void loadTextFonts();
