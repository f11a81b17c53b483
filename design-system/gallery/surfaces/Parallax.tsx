/*
 * Puts a title and ten equal paragraphs under a parallax header with a plain coloured hero, so
 * that there is content to scroll against it.
 */
import { View } from 'react-native';
import { ParallaxHeader } from '../../surfaces/headers/ParallaxHeader';
import { Body, Heading } from '../../typography/families';

/**
 * The paragraphs share one text, so only the number can tell them apart as a key.
 */
const paragraphs = Array.from({ length: 10 }, (_, index) => index);

export default function Parallax() {
  return (
    <ParallaxHeader title="Osteria Lina" hero={<View style={{ flex: 1, backgroundColor: '#C8743F' }} />}>
      <Heading.Lg>{'Osteria Lina'}</Heading.Lg>
      {paragraphs.map((index) => (
        <Body.Md key={index} style={{ marginTop: 12 }}>
          {
            'Handmade pasta two minutes from your building. You earn 3X points on every visit, and the corner table is yours when you book by noon.'
          }
        </Body.Md>
      ))}
    </ParallaxHeader>
  );
}
