import { expect, test } from "./app";
import { androidPhone, type Phone } from "./nativeShell";
import { expectAddress } from "./pages";

const tap = (phone: Phone, data: object) =>
  phone.emit("PushNotifications", "pushNotificationActionPerformed", {
    actionId: "tap",
    notification: { id: "1", data },
  });

test("a tapped push message opens a list by its local id", async ({ app, page }) => {
  const phone = await androidPhone(page, {
    PushNotifications: {
      requestPermissions: () => ({ receive: "granted" }),
      register: () => phone.emit("PushNotifications", "registration", { value: "push-token" }),
    },
  });
  const registration = page.waitForRequest(/RegisterDeviceToken/);
  await app.open();
  expect((await registration).postDataJSON()).toEqual({
    model: { token: "push-token", platform: "android-local-v1" },
  });

  const own = (await app.stored()).lists[0]!;
  await tap(phone, { type: "list.changed", shoppingListId: String(own.serverId) });
  await expect(page.getByRole("heading", { level: 1 })).toContainText(own.name);
  await expectAddress(page, `/list/${own.id}`);
  await tap(phone, { type: "list.shared", shoppingListId: "987654" });
  await expectAddress(page, "/list/srv-987654");
});

test("requests permission again on the next resume, not when the permission dialog closes", async ({
  app,
  page,
}) => {
  let requests = 0;
  let answer = (_: { receive: string }) => {};
  const phone = await androidPhone(page, {
    PushNotifications: {
      requestPermissions: () => {
        requests += 1;
        return new Promise((resolve) => {
          answer = resolve;
        });
      },
    },
  });
  const comeBack = () => phone.emit("App", "appStateChange", { isActive: true });
  await app.open();
  await expect.poll(() => requests).toBe(1);
  answer({ receive: "denied" });
  await comeBack();
  await page.waitForTimeout(1500);
  expect(requests).toBe(1);
  await expect
    .poll(async () => {
      await comeBack();
      return requests;
    })
    .toBe(2);
});
