/** Host components in place of the native map; a test reaches the camera through `createNodeMock`. */
export default 'NativeMap';
export const Marker = 'NativeMarker';
export const Polyline = 'NativePolyline';
export const Polygon = 'NativePolygon';
export const UrlTile = 'NativeUrlTile';
