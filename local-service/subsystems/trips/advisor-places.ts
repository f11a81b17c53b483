/** What the travel advisors like to send people to, by hotel city. */

import type { ActivityType } from '@travel/trips/types';
import type { Motif } from '../pictures/catalog.ts';

/**
 * A suggestion with its place in the stay, made by tipsFor from one row of ROWS and the entry of
 * SLOTS at the same index. For nyc the third row, the walk through Central Park, brings area 3,
 * and the third slot adds day 1 at 10:00. The list isn't in order of time, since the two dinners
 * on the evening of day 1 come before that morning walk. A city without rows gives an empty list.
 * A tip holds no date, so whoever uses it has to count from the arrival.
 */
export interface Tip {
  /**
   * Names the occasion along with the place, as in "Dinner at Casa Marisol", so it can be shown
   * without adding words for the type.
   */
  title: string;
  /**
   * In ROWS each city has two restaurants, then sightseeing, then entertainment. The type system
   * doesn't enforce this order, yet the time depends on it: a restaurant moved to the third row
   * would take place at 10:00.
   */
  type: ActivityType;
  /**
   * Picks the picture and is independent of the type. The pastry class in Paris is SIGHTSEEING
   * with a dish as its motif, so neither can be worked out from the other.
   */
  motif: Motif;
  /** The index of the city's area. */
  area: number;
  /** Nights after arrival, and the time there. */
  day: number;
  /**
   * A 24-hour clock time as text, without date or zone. It comes from the slot and is the same in
   * every city, so the wording of a row has to suit it: a trail that is "quiet until noon" fits
   * the slot at 10:00.
   */
  time: string;
  description: string;
}

/**
 * A tip without its day and time, which depend on the row's position in the city's list. ROWS
 * demands exactly four rows for a city, matching the four slots, and the cast in tipsFor relies on
 * that. A fifth row would need a fifth slot, because spreading a missing one adds nothing and the
 * cast would hide the gap from the compiler. The area is a bare index, so reordering a city's
 * areas means renumbering its rows here.
 */
type Row = [title: string, type: ActivityType, motif: Motif, area: number, description: string];

/** When each of a city's tips takes place. The two dinners compete for the same evening. */
const SLOTS = [
  { day: 1, time: '19:30' },
  { day: 1, time: '19:30' },
  { day: 1, time: '10:00' },
  { day: 2, time: '20:00' },
];

// biome-ignore format: one tip a line
const ROWS: Record<string, [Row, Row, Row, Row]> = {
  nyc: [
    ['Dinner at Saltbox Oyster Hall', 'RESTAURANT', 'dish/seafood', 4, 'Ask for the counter and share the raw bar.'],
    ['Dinner at Nonna Lidia', 'RESTAURANT', 'dish/pasta', 2, 'Handmade pasta in a room of twelve tables.'],
    ['Morning walk through Central Park', 'SIGHTSEEING', 'destination/city', 3, 'Start at the lake before the crowds arrive.'],
    ['Jazz at the Blue Cellar', 'ENTERTAINMENT', 'event/concert', 0, 'Two sets a night. Arrive early for a booth.'],
  ],
  mia: [
    ['Dinner at Casa Marisol', 'RESTAURANT', 'dish/tacos', 0, 'A courtyard, warm tortillas and cold drinks.'],
    ['Dinner at The Stone Crab Room', 'RESTAURANT', 'dish/seafood', 1, 'A table by the water at sunset.'],
    ['Wynwood murals tour', 'SIGHTSEEING', 'event/gallery', 2, 'Two hours on foot with a local painter.'],
    ['Rooftop cinema night', 'ENTERTAINMENT', 'event/party', 0, 'Classics under the stars. Blankets are provided.'],
  ],
  chi: [
    ['Dinner at Prairie & Smoke', 'RESTAURANT', 'dish/steak', 1, 'Everything is cooked over oak.'],
    ['Deep-dish night at Lou & Bea', 'RESTAURANT', 'dish/pizza', 0, 'Order when you sit down; it takes 40 minutes.'],
    ['Architecture cruise on the river', 'SIGHTSEEING', 'destination/city', 0, 'The best first hour you can spend in the city.'],
    ['Improv at the Back Porch', 'ENTERTAINMENT', 'event/theater', 2, 'The late show is looser and funnier.'],
  ],
  lax: [
    ['Dinner at Fig & Ember', 'RESTAURANT', 'dish/salad', 2, 'Mostly vegetables, all from the market next door.'],
    ['Dinner at Taquería La Paloma', 'RESTAURANT', 'dish/tacos', 1, 'Go for the al pastor and stay for the salsa.'],
    ['Morning walk to Griffith Observatory', 'SIGHTSEEING', 'destination/mountains', 0, 'The trail is quiet until noon.'],
    ['Concert in the canyon', 'ENTERTAINMENT', 'event/concert', 0, 'Bring a sweater; it cools off quickly.'],
  ],
  sfo: [
    ['Dinner at Pier House', 'RESTAURANT', 'dish/seafood', 2, 'Crab in season, and a view of the bay all year.'],
    ['Dumplings at Golden Lantern', 'RESTAURANT', 'dish/dumplings', 0, 'Order the soup dumplings twice.'],
    ['Bike ride across the bridge', 'SIGHTSEEING', 'destination/beach', 2, 'Ride over and take the ferry back.'],
    ['Gallery night south of Market', 'ENTERTAINMENT', 'event/gallery', 0, 'Free, friendly and open late.'],
  ],
  msy: [
    ['Dinner at Maison Laurier', 'RESTAURANT', 'dish/seafood', 0, 'Creole cooking in a candlelit courtyard.'],
    ['Brunch for dinner at The Biscuit Bar', 'RESTAURANT', 'dish/brunch', 1, 'Get the biscuits with everything.'],
    ['Garden District walk', 'SIGHTSEEING', 'destination/old-town', 1, 'Shady streets and the prettiest porches in town.'],
    ['Brass band at Half Moon Hall', 'ENTERTAINMENT', 'event/concert', 0, 'You’ll end up dancing. Everyone does.'],
  ],
  hnl: [
    ['Dinner at Moana Table', 'RESTAURANT', 'dish/seafood', 0, 'Whatever came off the boats that morning.'],
    ['Ramen at Kapahulu Noodle', 'RESTAURANT', 'dish/ramen', 0, 'A short line and a very long menu.'],
    ['Hike up the crater', 'SIGHTSEEING', 'destination/mountains', 1, 'Bring water and a hat. The view is worth every step.'],
    ['Outrigger sail under the stars', 'ENTERTAINMENT', 'destination/beach', 0, 'Ninety minutes, with the city lights behind you.'],
  ],
  par: [
    ['Dinner at Chez Odette', 'RESTAURANT', 'dining/bistro', 0, 'Six tables, one menu and no rush at all.'],
    ['Dinner at La Table du Canal', 'RESTAURANT', 'dish/steak', 3, 'Steak frites on the terrace.'],
    ['Market morning and pastry class', 'SIGHTSEEING', 'dish/pastry', 2, 'You shop, you bake, you eat.'],
    ['Chamber music by candlelight', 'ENTERTAINMENT', 'event/concert', 1, 'An hour in a chapel with perfect sound.'],
  ],
  lon: [
    ['Dinner at The Copper Pan', 'RESTAURANT', 'dining/bistro', 1, 'British cooking at its most cheerful.'],
    ['Curry at Rose & Cardamom', 'RESTAURANT', 'dish/curry', 1, 'The black dal cooks for a whole day.'],
    ['Private tour of the old wharves', 'SIGHTSEEING', 'destination/old-town', 1, 'Stories you won’t find in a guidebook.'],
    ['West End night', 'ENTERTAINMENT', 'event/theater', 0, 'I’ll look for seats in the first rows of the circle.'],
  ],
  rom: [
    ['Dinner at Trattoria Settembre', 'RESTAURANT', 'dish/pasta', 0, 'Carbonara the way it should be.'],
    ['Pizza at Forno Vecchio', 'RESTAURANT', 'dish/pizza', 1, 'Thin, blistered and gone in minutes.'],
    ['Early entry to the ancient forum', 'SIGHTSEEING', 'destination/old-town', 1, 'An hour before everyone else.'],
    ['Opera in the cloister', 'ENTERTAINMENT', 'event/theater', 0, 'Short scenes and good wine.'],
  ],
  bcn: [
    ['Tapas at Bar Marejada', 'RESTAURANT', 'dish/mezze', 0, 'Let them choose for you.'],
    ['Rice by the sea at Can Tomeu', 'RESTAURANT', 'dish/seafood', 0, 'Order a day ahead; I can do that for you.'],
    ['Modernist houses on foot', 'SIGHTSEEING', 'destination/city', 1, 'Tickets are timed, so you skip the line.'],
    ['Guitar night in Gràcia', 'ENTERTAINMENT', 'event/concert', 2, 'Forty seats in an old bodega.'],
  ],
  tyo: [
    ['Sushi counter at Hamakaze', 'RESTAURANT', 'dish/sushi', 1, 'Eight seats. The chef decides.'],
    ['Ramen at Tsukimi', 'RESTAURANT', 'dish/ramen', 0, 'Buy your ticket from the machine by the door.'],
    ['Temple district at opening time', 'SIGHTSEEING', 'destination/old-town', 2, 'Incense, quiet lanes and warm rice crackers.'],
    ['Vinyl bar evening', 'ENTERTAINMENT', 'dining/bar', 0, 'Whisper, listen and try the highball.'],
  ],
};

/** The first two are alternatives. */
export const tipsFor = (cityId: string): Tip[] =>
  (ROWS[cityId] ?? []).map(([title, type, motif, area, description], index) => ({
    title,
    type,
    motif,
    area,
    description,
    ...(SLOTS[index] as (typeof SLOTS)[number]),
  }));
