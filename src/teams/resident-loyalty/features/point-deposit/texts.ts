const unit = (
  words: [main: string, short: string, label: string, placeholder: string, remaining: string],
  icon: string,
) => {
  const [main, short, label, placeholder, remaining] = words;
  return { default: main, short, label, placeholder, remaining, currency: '', icon };
};

/** The words for each kind of award that an owner can give. */
export const awardUnitTexts = {
  FIXED_POINT_AMOUNT: unit(['points', 'pts', 'Zelk Points', 'Points', 'pts'], 'zelk-points'),
  LYFT_CREDIT: unit(['Lyft credit', 'Lyft credit(s)', 'Lyft credit', 'Lyft credit', ' Lyft credit'], 'rideshare'),
  COLLECTION: unit(
    [
      'Zelk Collection points',
      'Zelk Collection pts',
      'Zelk Collection Points',
      'Zelk Collection Points',
      ' Zelk Collection points',
    ],
    'zelk-points',
  ),
  ZELK_CREDIT: unit(
    ['fitness credit', 'fitness credit', 'Fitness credit', 'Fitness credit ($)', ' Fitness credit'],
    'fitness',
  ),
  GIFT_CARD: unit(['gift card', 'gift card', 'Gift card', 'Gift card', ' Gift card'], 'gift-cards-regular'),
};
