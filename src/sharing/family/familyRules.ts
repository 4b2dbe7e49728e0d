import type { Family } from "../../sync/calls/families";

export const maxFamilyNameLength = 40;

export const takenPlaces = ({ members, invites }: Family) => members.length + invites.length;

export const isFull = (family: Family) => takenPlaces(family) >= family.memberLimit;
