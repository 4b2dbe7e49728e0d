import type { Router } from "framework7/types";
import { RoutedSheet } from "../../src/shell/sheets/RoutedSheet";
import { RigPage } from "./RigPage";

interface AddressProps {
  f7route: Router.Route;
}

/** A page that says no more than how it was opened. */
export const AddressPage = ({ f7route }: AddressProps) => <RigPage title={f7route.url} />;

export const AddressSheet = ({ f7route }: AddressProps) => (
  <RoutedSheet>
    <h2>{f7route.url}</h2>
  </RoutedSheet>
);
