import { useEffect, useEffectEvent, useRef, useState } from "react";
import { onAppResume } from "../../native/appResume";
import { useIsCurrentPage } from "../../shell/navigation/useIsCurrentPage";
import { appStore } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { showToast } from "../../state/toast";
import { useAppState } from "../../state/useAppState";
import { apiErrorText, isRefusal } from "../../sync/apiErrors";
import type { Family, FamilyInvite, FamilyMember, MyFamilies } from "../../sync/calls/families";
import * as calls from "../../sync/calls/families";
import { refreshFromServer } from "../../sync/refresh";
import { watchValue } from "../../sync/watchValue";
import { useOneRequest } from "../useOneRequest";
import { familyTexts, joinedText } from "./familyTexts";
import { useFamilyCreated } from "./useFamilyCreated";

const noFamilies: MyFamilies = { families: [], familyLimit: 0 };
const invitePollMs = 10_000;

/** Fetches the shared records. A failure is ignored: the change itself has succeeded. */
const refreshShared = () => void refreshFromServer().catch(() => {});

function refuse(text: string): Promise<boolean> {
  showToast(text);
  return Promise.resolve(false);
}

export type Families = ReturnType<typeof useFamilies>;

/**
 * The state and operations of a family page. The operations show their outcome as a toast and
 * resolve to whether they succeeded. With `alwaysShowsOne`, the first family is the default selection.
 */
export function useFamilies({ alwaysShowsOne = false } = {}) {
  const isSignedIn = useAppState((state) => state.auth.mode === "logged");
  const [loaded, setLoaded] = useState<MyFamilies | null>(null);
  const [selectedId, select] = useState<Family["id"] | null>(null);
  const { busy, run } = useOneRequest();
  const { families, familyLimit } = (isSignedIn && loaded) || noFamilies;
  const shown =
    families.find(({ id }) => id === selectedId) ?? (alwaysShowsOne ? families[0] : undefined);

  /** A load is dropped once a later load or a change has overtaken it. */
  const version = useRef(0);

  async function load({ quiet = false } = {}): Promise<void> {
    const started = ++version.current;
    const reply = await calls.getMyFamiliesWithLimit().catch(() => null);
    if (started !== version.current) return;
    if (!reply && !quiet) showToast(familyTexts.loadFailed);
    setLoaded((before) => reply ?? before ?? noFamilies);
  }

  function change(next: (families: Family[]) => Family[]): void {
    version.current++;
    setLoaded((before) => before && { ...before, families: next(before.families) });
  }

  const changeOne = ({ id }: Family, fields: (family: Family) => Partial<Family>) =>
    change((all) =>
      all.map((family) => (family.id === id ? { ...family, ...fields(family) } : family)),
    );

  const reload = useEffectEvent(() => (alwaysShowsOne || !shown) && void load());
  const isCurrentPage = useIsCurrentPage();
  useEffect(() => {
    if (!isSignedIn || !isCurrentPage) return;
    reload();
    const stop = watchValue(
      (get) => get(networkAtom).connected,
      (connected) => connected && reload(),
    );
    return () => {
      stop();
      version.current++;
    };
  }, [isSignedIn, isCurrentPage]);

  // No hub event reports that an invitation was accepted, so the page polls while one is pending.
  const awaitsMember = isCurrentPage && families.some(({ invites }) => invites.length > 0);
  const poll = useEffectEvent(() => {
    if (document.hidden || !appStore.get(networkAtom).connected) return;
    void load({ quiet: true });
  });
  useEffect(() => {
    if (!awaitsMember) return;
    const timer = setInterval(poll, invitePollMs);
    const stop = onAppResume(() => poll());
    return () => {
      clearInterval(timer);
      stop();
    };
  }, [awaitsMember]);

  useFamilyCreated((created) => {
    if (created && alwaysShowsOne) select(created.id);
    // Without a limit nothing has been loaded yet.
    if (!created || !familyLimit) void load();
    else change((all) => (all.some(({ id }) => id === created.id) ? all : [...all, created]));
  });

  function join(typedCode: string) {
    const code = typedCode.trim().toUpperCase();
    if (!code) return refuse("Zadej kód pozvánky");
    const failure = (error: unknown) =>
      isRefusal(error)
        ? "Kód pozvánky neplatí, nebo jsi v maximu rodin"
        : apiErrorText(error, appStore.get(networkAtom).connected);
    return run(failure, async () => {
      await calls.acceptInvite(code);
      showToast(joinedText());
      void load();
      refreshShared();
    });
  }

  const invite = (family: Family, email: string) =>
    run("Pozvánku se nepovedlo vytvořit", async () => {
      const { invite, emailSent } = await calls.generateInvite(family.id, email.trim() || null);
      if (invite) {
        changeOne(family, ({ invites }) => ({
          invites: [...invites.filter(({ id }) => id !== invite.id), invite],
        }));
      }
      showToast(emailSent ? "Pozvánka odeslána e-mailem ✉️" : "Pozvánka připravená — pošli odkaz");
    });

  const cancelInvite = (family: Family, { id }: FamilyInvite) =>
    run("Pozvánku se nepovedlo zrušit", async () => {
      await calls.cancelInvite(id);
      changeOne(family, ({ invites }) => ({ invites: invites.filter((other) => other.id !== id) }));
    });

  const removeMember = (family: Family, { userId }: FamilyMember) =>
    run("Člena se nepovedlo odebrat", async () => {
      await calls.removeFamilyMember(family.id, userId);
      changeOne(family, ({ members }) => ({
        members: members.filter((member) => member.userId !== userId),
      }));
      showToast("Člen odebrán");
      // What the member had shared goes with them.
      refreshShared();
    });

  function rename(family: Family, typedName: string) {
    const name = typedName.trim();
    if (!name) return refuse(familyTexts.nameMissing);
    if (name === family.name) return Promise.resolve(true);
    return run("Rodinu se nepovedlo přejmenovat", async () => {
      const renamed = await calls.renameFamily(family.id, name);
      changeOne(family, () => renamed ?? { name });
      showToast("Rodina přejmenována");
    });
  }

  /** A member leaves; the founder dissolves the family. */
  const quit = ({ id, isOwner }: Family) =>
    run(isOwner ? "Rodinu se nepovedlo zrušit" : "Odchod z rodiny se nepovedl", async () => {
      await (isOwner ? calls.deleteFamily(id) : calls.leaveFamily(id));
      change((all) => all.filter((family) => family.id !== id));
      select(null);
      showToast(isOwner ? "Rodina zrušena" : "Rodinu jsi opustil/a");
      refreshShared();
    });

  const loadStatus = !loaded ? "loading" : loaded === noFamilies ? "failed" : "loaded";
  return {
    status: isSignedIn ? loadStatus : "signedOut",
    families,
    familyLimit,
    /** Whether the user may create or join another family. */
    mayAdd: families.length < familyLimit,
    shown,
    select,
    busy,
    join,
    invite,
    cancelInvite,
    removeMember,
    rename,
    quit,
  } as const;
}
