import { Body, Display, Heading, Label, Paragraph } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const families = { Display, Heading, Label, Body, Paragraph };

export default function Type() {
  return Object.entries(families).map(([family, members]) => (
    <Specimen key={family} title={family}>
      {Object.entries(members)
        .reverse()
        .map(([size, Member]) => (
          <Member key={size}>{`${family}.${size}  $2,140.00`}</Member>
        ))}
      {Object.entries(members).map(([size, Member]) => (
        <Member key={size} mode="mono" numberOfLines={1}>{`···· 0087  ${size}`}</Member>
      ))}
    </Specimen>
  ));
}
