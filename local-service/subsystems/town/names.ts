const words = (text: string) => text.trim().split(/\s+/);
const list = (text: string) => text.trim().split(/\s*,\s*/);

/** Lower case, without accents or punctuation: "Lina’s Café" becomes "linas-cafe". */
export const slugOf = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f’']/g, '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/** One name for each street of the town, from Ada's southward and around again from the north. */
export const STREET_NAMES = words(`
  Alder Birch Court Market Cedar Dove Elm Fern Garnet Canal Hazel Ivy Juniper Kiln Laurel Bridge Maple Nutmeg Olive
  Pearl Quince Station Rowan Sage Tansy Union Vine Foundry Willow Yarrow Amber Beacon Clover Liberty Dover Ember
  Flint Grove Heron Summit Indigo Jasper Kestrel Linden Mason College Noble Orchard Poplar Quarry Robin Granite
  Spruce Thistle Upton Violet Walnut Chapel Aspen Baker Cooper Dahlia Essex Temple Finch Glover Holly Iris Lark Main
  Mercer Myrtle
`).map((name) => (name === 'Alder' ? 'Alder Court' : `${name} Street`));

export const AVENUE_NAMES = words(`
  Porter Grand Weaver Ashby Meridian Bellamy Carver Lakeview Dunmore Ellery Highland Fenwick Garland Pioneer Hartley
  Irving Commerce Kendall Lowell Sunset Marlow Norwood Western Oakley Prescott Franklin Redmond Sterling Prospect
  Thayer Vernon Concord Whitman Alcott Central Hawley
`).map((name) => `${name} Avenue`);

/** Six rows of six; Ada's comes first. */
export const NEIGHBORHOOD_NAMES = list(`
  Alder Heights, Weaver Hill, Eastgate, Fenwick, Westfield, Old Market,
  Southbank, Ferry Point, Millbrook, Kiln Yards, Tanner Flats, Canal Side,
  Foundry Row, Quince Hill, Larkspur, Ashgrove, Stonebridge, Willow Bend,
  Beacon Hollow, Dover Green, Fairmount, Highfield, Marlow, Summit Park,
  College Hill, Orchard Park, Granite Row, Oakhurst, Bellwood, Linden Square,
  Northside, Chapel Green, Cooper Square, Lantern Hill, Finch Hollow, Mercer Village
`);

export const PARK_NAMES = list(`
  Founders Park, Wren Green, Unity Park, Sycamore Park, Tiller Square, Meadow Park, Lantern Park, Abbott Field,
  Rose Garden, Harlow Park, Kite Hill, Library Green, Acorn Park, Bishop Square, Fountain Park, Calder Park, Elm Common
`);

export const RIVER_NAMES = list('Arden River, Mill River, Otter River, Silver River, Heron River');
