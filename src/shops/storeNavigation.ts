import { navigation } from "../shell/navigation/useNavigation";

export const openStore = (id: string) => navigation.navigate("storeEdit", { id });

export const addStoreByHand = () => navigation.navigate("storeNew");

export const pickStoresOnMap = () => navigation.navigate("mapPlaces", { pickStores: true });
