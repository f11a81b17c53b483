/*
 * Prints the whole type scale from the family objects, followed by a few hand-written samples of
 * links, strike-through, italics and truncation. A size added to a family shows up without a
 * change here.
 */
import { Body, Display, Heading, Label, Paragraph } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const families = { Display, Heading, Label, Body, Paragraph };

export default function Type() {
  return (
    <>
      <Families />
      <Specimen title="Links and marks">
        <Paragraph.Md weight="link" underline onPress={() => {}}>
          Terms and conditions
        </Paragraph.Md>
        <Paragraph.Md lineThrough>$3.00 fee</Paragraph.Md>
        <Paragraph.Md italic>From your building</Paragraph.Md>
        <Paragraph.Md ellipsize numberOfLines={1}>
          A text that is longer than the line it stands on ends in dots and not in half a letter
        </Paragraph.Md>
      </Specimen>
    </>
  );
}

function Families() {
  // Each family is listed twice, reversed in its normal figures and then in declared order in
  // mono. Object.entries makes a new array each time, so reverse() leaves the family itself
  // untouched.
  return Object.entries(families).map(([family, members]) => (
    <Specimen key={family} title={family}>
      {Object.entries(members)
        .reverse()
        .map(([size, Member]) => (
          <Member key={size}>{`${family}.${size}  $2,140.00`}</Member>
        ))}
      {Object.entries(members).map(([size, Member]) => (
        <Member key={size} mode="mono" numberOfLines={1}>{`••••0087  ${size}`}</Member>
      ))}
    </Specimen>
  ));
}
