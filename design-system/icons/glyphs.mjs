/** Glyphs that bear Phosphor's own name. */
export const plain = `
airplane airplane-takeoff airplane-landing airplane-tilt armchair arrow-down arrow-left arrow-right arrow-up arrow-up-right
arrow-square-out arrow-counter-clockwise arrow-clockwise arrows-clockwise arrows-left-right arrows-down-up
baby-carriage backspace barbell bathtub bank bed bell bicycle boat book-open bookmark bowl-food briefcase broom bug buildings
cake calculator calendar calendar-blank calendar-check calendar-plus calendar-x call-bell camera car car-profile cardholder
caret-down caret-left caret-right caret-up caret-up-down chart-bar chart-line-up chat chat-circle check check-circle
champagne circle clipboard clock clock-counter-clockwise coat-hanger coffee coin coins compass contactless-payment copy
credit-card crosshair crown currency-dollar desktop device-mobile devices dog door door-open dots-three download-simple drop
elevator envelope envelope-open eye eye-slash face-mask fan fingerprint fire first-aid flag flower-lotus folder fork-knife
funnel gas-pump garage gear gift globe graduation-cap hand-coins handbag handshake headset heart heartbeat hospital hourglass
house house-line house-simple identification-card image info invoice key keyhole lamp laptop leaf lifebuoy lightbulb
lightning link link-simple list list-bullets list-checks list-magnifying-glass lock lock-key lock-open lock-simple-open
magnifying-glass mailbox map-pin map-pin-line map-trifold martini medal megaphone microphone minus minus-circle money moon
moped music-note navigation-arrow newspaper note-pencil package paint-roller palette paper-plane-right paper-plane-tilt
paperclip park path pause paw-print pencil-simple percent person-simple-bike person-simple-run person-simple-swim
person-simple-walk phone phone-call piggy-bank pill pizza plant play plus plus-circle popcorn potted-plant prescription
printer prohibit push-pin qr-code question quotes receipt ruler scales scan scissors seal-check seat share share-network shield
shield-check shield-warning shopping-bag shopping-cart shower shuffle sign-in sign-out signature sliders-horizontal smiley
smiley-sad sneaker snowflake sparkle speaker-high spinner stack star star-four steering-wheel stethoscope stop storefront
student suitcase suitcase-rolling sun swap swimming-pool syringe tag target taxi television tennis-ball thermometer
thumbs-down thumbs-up ticket timer toolbox tooth train-simple trash tray tree trend-up trophy truck umbrella upload-simple user
user-check user-circle user-minus user-plus users users-three video-camera wallet warning warning-circle warning-octagon
washing-machine watch wheelchair wifi-high wifi-slash wind wine wrench x x-circle
`
  .trim()
  .split(/\s+/);

/** Our tokens whose drawing has another name there. */
export const aliases = {
  'airline-seat': 'seat',
  activity: 'pulse',
  alert: 'warning-circle',
  'apartment-building': 'building-apartment',
  burger: 'hamburger',
  'car-front': 'car',
  'card-id': 'identification-card',
  'card-wallet': 'wallet',
  'checkbox-circle': 'check-circle',
  cocktail: 'martini',
  'coin-dollar': 'currency-circle-dollar',
  'coin-stack': 'coins',
  'credit-building': 'chart-line-up',
  'desktop-computer': 'desktop',
  dining: 'fork-knife',
  'dining-vertical': 'fork-knife',
  'dollar-cards': 'money-wavy',
  'document-lines': 'file-text',
  'document-stack': 'files',
  'dollar-coins': 'hand-coins',
  dumbell: 'barbell',
  download: 'download-simple',
  'external-link': 'arrow-square-out',
  'eye-close': 'eye-slash',
  fitness: 'barbell',
  'fork-knife-vertical': 'fork-knife',
  gas: 'gas-pump',
  'gift-box': 'gift',
  grocery: 'basket',
  'grocery-cart': 'shopping-cart-simple',
  group: 'users',
  'group-circle': 'users-three',
  'hotel-bed': 'bed',
  information: 'info',
  lotus: 'flower-lotus',
  'logo-apple': 'apple-logo',
  'logo-google': 'google-logo',
  'message-square': 'chat-centered',
  'message-square-dot': 'chat-centered-dots',
  'nav-arrow': 'navigation-arrow',
  noodles: 'bowl-steam',
  'paper-plane-right-up': 'paper-plane-tilt',
  parking: 'letter-circle-p',
  'pay-rent': 'house-simple',
  'person-run': 'person-simple-run',
  pharmacy: 'first-aid',
  'phone-receiver': 'phone',
  'pie-chart-50': 'circle-half',
  'plane-landing': 'airplane-landing',
  'plane-takeoff': 'airplane-takeoff',
  'plane-up': 'airplane',
  pool: 'swimming-pool',
  preferences: 'sliders-horizontal',
  rides: 'car',
  'question-circle': 'question',
  'running-shoe': 'sneaker-move',
  'shopping-basket': 'basket',
  store: 'storefront',
  stroller: 'baby-carriage',
  sushi: 'fish',
  'three-dot-horizontal': 'dots-three',
  travel: 'airplane-tilt',
  upload: 'upload-simple',
  wifi: 'wifi-high',
  'zelk-coins': 'coins',
  'zelk-points': 'coins',
};

/** Drawings put together from others: turned, or with a small one set into a large one. */
export const composed = {
  'plane-right': [['airplane', { turn: 90 }]],
  'circle-small': [['circle', { scale: 0.5 }]],
  'arrows-clockwise-plus': [['arrows-clockwise'], ['plus', { scale: 0.4, weight: 'bold' }]],
  'house-plus': [['house-simple'], ['plus', { scale: 0.42, y: 24, weight: 'bold', isInside: true }]],
  'house-dollar-coin': [['house-simple'], ['currency-dollar', { scale: 0.48, y: 24, weight: 'bold', isInside: true }]],
  'card-dollar': [['rectangle'], ['currency-dollar', { scale: 0.48, weight: 'bold', isInside: true }]],
  'gift-cards': [['rectangle'], ['gift', { scale: 0.5, weight: 'bold', isInside: true }]],
  'circle-star-four': [['circle'], ['star-four', { scale: 0.6, isInside: true }]],
  'logo-fido-passkey': [
    ['user', { scale: 0.9, x: -28 }],
    ['key', { scale: 0.5, x: 70, y: 20, weight: 'bold' }],
  ],
  'home-crossed': [
    ['house-simple', { scale: 0.9 }],
    ['x', { scale: 0.4, y: 24, weight: 'bold', isInside: true }],
  ],
};

/** Signs without an inside: their "fill" would be a box around them, so it is their bold drawing. */
export const strokesOnly = new Set(
  'check x plus minus dots-three link link-simple list list-bullets list-checks percent prescription signature'.split(
    ' ',
  ),
);

/** These are drawn from the start: the tabs, and what stands in almost every screen. */
export const firstScreens = `
airplane-tilt-fill airplane-tilt-regular arrow-left-regular arrow-right-regular arrows-clockwise-regular bank-regular
bell-regular calendar-regular caret-down-bold caret-down-regular caret-left-bold caret-left-regular caret-right-bold
caret-right-regular check-bold check-circle-fill check-circle-regular check-regular circle-regular clock-regular
credit-card-regular eye-bold eye-close-bold eye-regular fork-knife-regular house-line-fill house-line-regular
house-regular house-simple-regular info-fill info-regular lock-fill logo-regular magnifying-glass-regular map-pin-fill
map-trifold-fill map-trifold-regular minus-bold plus-bold plus-regular sparkle-fill sparkle-regular
three-dot-horizontal-regular user-fill user-regular wallet-fill wallet-regular warning-circle-fill
warning-circle-regular warning-fill warning-regular x-bold x-circle-fill x-regular zelk-points-fill zelk-points-regular
`
  .trim()
  .split(/\s+/);
