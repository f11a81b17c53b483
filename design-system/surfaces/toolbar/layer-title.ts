import { createContext, useContext } from 'react';

/** The element id under which a sheet looks for its own title, so that a screen reader can name the sheet by it. */
export const LayerTitleContext = createContext<string | undefined>(undefined);

export const useLayerTitle = () => useContext(LayerTitleContext);
