/*
 * Holds one sample project as JSON text and gives it out parsed or as a zipped file, for tests
 * that load, show and save projects. The text names its assets by the marks PNG, SVG and WAV,
 * which are replaced before parsing by names made from the asset files. Tests find parts of it by
 * fixed ids and places, such as the blocks "stop" and "define", the comment "c2", the variable
 * "v1" and Cat as the second target. Renaming or reordering these means changing those tests too.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Projects;

/// <summary>A project that holds everything that the format knows at least once, written as this program writes it.</summary>
internal static class EverythingProject
{
    /// <summary>
    /// Built from a fresh Document at each read, so changes that a test makes to a document it
    /// holds do not show up here. A test that needs an altered file passes its own document to
    /// ZipWithAssets.
    /// </summary>
    public static byte[] File => ZipWithAssets(Document);

    /// <summary>
    /// Parsed again at each read, so a caller may change or cut the result freely. The marks are
    /// exchanged by plain replacement: cutting the last character of NameOf leaves a name that fits
    /// both "assetId" and, with its ending, "md5ext". Replacement respects case, so "png" in
    /// "dataFormat" stays, but no other text here may contain the marks in capitals. Some values
    /// are there to test exactness: a number beyond 32 bits, a text that looks like a date, the
    /// number 0.30000000000000004 beside the text "0.3", and an id that contains "&amp;amp;"
    /// literally and must not be unescaped.
    /// </summary>
    public static JObject Document => (JObject)JsonExtension.Parse("""
        {
          "targets": [
            {
              "isStage": true,
              "name": "Stage",
              "variables": {
                "v1": ["score 分数", 0.1], "v2": ["big", 5000000000], "v3": ["text", "2020-01-01T00:00:00Z"], "v4": ["yes", true],
                "v5": ["endless", "Infinity"], "a&amp;b": ["odd id", -3]
              },
              "lists": { "l1": ["items", ["1", "two", "", "三"]], "l2": ["empty", []], "l3": ["exact", [0.30000000000000004, "0.3"]] },
              "broadcasts": { "m1": "go <&> \"go\"" },
              "blocks": {},
              "comments": {},
              "currentCostume": 1,
              "costumes": [
                { "assetId": "PNG", "name": "a", "bitmapResolution": 2.0, "md5ext": "PNG.png", "dataFormat": "png",
                  "rotationCenterX": 20.0, "rotationCenterY": 15.0 },
                { "assetId": "SVG", "name": "b", "bitmapResolution": 1.0, "md5ext": "SVG.svg", "dataFormat": "svg",
                  "rotationCenterX": 10.0, "rotationCenterY": 10.0 }
              ],
              "sounds": [],
              "volume": 40.0,
              "layerOrder": 0,
              "tempo": 72.0,
              "videoTransparency": 25.0,
              "videoState": "off",
              "textToSpeechLanguage": "de",
              "ChessboardMode": "Normal",
              "disguisedBlocks": [{ "originalOpcode": "motion_movesteps", "proccode": "go %s" }]
            },
            {
              "isStage": false,
              "name": "Cat",
              "variables": { "own": ["score 分数", 7] },
              "lists": {},
              "broadcasts": {},
              "blocks": {
                "hat": { "opcode": "event_whenflagclicked", "next": "if", "parent": null,
                  "inputs": {}, "fields": {}, "shadow": false, "topLevel": true, "x": 10, "y": -20, "comment": "c1" },
                "if": { "opcode": "control_if_else", "next": "say", "parent": "hat",
                  "inputs": { "CONDITION": [2, "less"], "SUBSTACK": [2, "fake"], "SUBSTACK2": [2, "send"] },
                  "fields": {}, "shadow": false, "topLevel": false },
                "less": { "opcode": "operator_lt", "next": null, "parent": "if",
                  "inputs": { "OPERAND1": [3, [12, "score 分数", "own"], [10, ""]], "OPERAND2": [3, [13, "items", "l1"], [10, "50"]] },
                  "fields": {}, "shadow": false, "topLevel": false },
                "fake": { "opcode": "motion_movesteps_fake", "next": null, "parent": "if",
                  "inputs": { "STEPS": [1, [4, "10"]] }, "fields": {}, "shadow": false, "topLevel": false },
                "send": { "opcode": "event_broadcast", "next": "set", "parent": "if",
                  "inputs": { "BROADCAST_INPUT": [1, [11, "go <&> \"go\"", "m1"]] }, "fields": {}, "shadow": false, "topLevel": false },
                "set": { "opcode": "data_setvariableto", "next": null, "parent": "send",
                  "inputs": { "VALUE": [3, "sum", [10, "a<b & 'c'"]] }, "fields": { "VARIABLE": ["odd id", "a&amp;b"] },
                  "shadow": false, "topLevel": false },
                "sum": { "opcode": "operator_add", "next": null, "parent": "set",
                  "inputs": { "NUM1": [1, [5, "1"]], "NUM2": [3, "sin", [6, "2"]] }, "fields": {}, "shadow": false, "topLevel": false },
                "sin": { "opcode": "operator_mathop", "next": null, "parent": "sum",
                  "inputs": { "NUM": [1, [7, "3"]] }, "fields": { "OPERATOR": ["sin"] }, "shadow": false, "topLevel": false },
                "say": { "opcode": "robot_wave", "next": "pen", "parent": "if",
                  "inputs": { "ANGLE": [1, [8, "90"]], "HOW": [1, "menu"] }, "fields": { "SIDE": ["left"] },
                  "shadow": false, "topLevel": false,
                  "mutation": { "tagName": "mutation", "children": [{ "tagName": "part", "children": [] }], "colour": "red" }, "speed": 3 },
                "menu": { "opcode": "robot_menu", "next": null, "parent": "say",
                  "inputs": {}, "fields": { "WHO": ["all"] }, "shadow": true, "topLevel": false },
                "pen": { "opcode": "pen_setPenColorToColor", "next": "call", "parent": "say",
                  "inputs": { "COLOR": [1, [9, "#ff0000"]] }, "fields": {}, "shadow": false, "topLevel": false },
                "call": { "opcode": "procedures_call", "next": null, "parent": "pen",
                  "inputs": { "arg1": [1, [10, "x"]] }, "fields": {}, "shadow": false, "topLevel": false,
                  "mutation": { "tagName": "mutation", "proccode": "jump %s", "warp": true, "argumentids": "[\"arg1\"]", "children": [] } },
                "define": { "opcode": "procedures_definition", "next": null, "parent": null,
                  "inputs": { "custom_block": [1, "proto"] }, "fields": {}, "shadow": false, "topLevel": true, "x": 300, "y": 0 },
                "proto": { "opcode": "procedures_prototype", "next": null, "parent": "define",
                  "inputs": { "arg1": [1, "name"] }, "fields": {}, "shadow": true, "topLevel": false,
                  "mutation": { "tagName": "mutation", "proccode": "jump %s", "warp": true, "argumentnames": "[\"how high\"]",
                    "argumentids": "[\"arg1\"]", "argumentdefaults": "[\"\"]", "children": [] } },
                "name": { "opcode": "argument_reporter_string_number", "next": null, "parent": "proto",
                  "inputs": {}, "fields": { "VALUE": ["how high"] }, "shadow": true, "topLevel": false },
                "stop": { "opcode": "control_stop", "next": null, "parent": null,
                  "inputs": {}, "fields": { "STOP_OPTION": ["other scripts in sprite"] },
                  "shadow": false, "topLevel": true, "x": 0, "y": 900,
                  "mutation": { "tagName": "mutation", "hasnext": "true", "children": [] } },
                "loose1": [12, "score 分数", "own", 30, 40],
                "loose2": [13, "items", "l1", -30, 40]
              },
              "comments": {
                "c1": { "blockId": "hat", "x": 200, "y": 10, "width": 150, "height": 100, "minimized": false,
                  "text": "Start <here> & 'there'\nsecond line" },
                "c2": { "blockId": null, "x": -5, "y": 60, "width": 20, "height": 20, "minimized": true, "text": "" }
              },
              "currentCostume": 0,
              "costumes": [
                { "assetId": "PNG", "name": "cat", "bitmapResolution": 1.0, "md5ext": "PNG.png", "dataFormat": "png",
                  "rotationCenterX": 20.0, "rotationCenterY": 15.0, "artist": "Ann" }
              ],
              "sounds": [
                { "assetId": "WAV", "name": "beep", "dataFormat": "wav", "format": "adpcm", "rate": 22050, "sampleCount": 2,
                  "md5ext": "WAV.wav", "artist": "Bob" }
              ],
              "volume": 100.0,
              "layerOrder": 2,
              "visible": false,
              "x": -12.5,
              "y": 100.25,
              "size": 50.0,
              "direction": -45.0,
              "draggable": true,
              "rotationStyle": "left-right",
              "disabled": true,
              "status": "HIDE",
              "disguisedBlocks": [],
              "mood": "happy"
            },
            {
              "isStage": false, "name": "Dog", "variables": {}, "lists": {}, "broadcasts": {}, "blocks": {}, "comments": {},
              "currentCostume": 1,
              "costumes": [
                { "assetId": "00000000000000000000000000000000", "name": "lost", "bitmapResolution": 1,
                  "md5ext": "00000000000000000000000000000000.png", "dataFormat": "png",
                  "rotationCenterX": 0, "rotationCenterY": 0 },
                { "assetId": "SVG", "name": "dog", "bitmapResolution": 1.0, "md5ext": "SVG.svg", "dataFormat": "svg",
                  "rotationCenterX": 10.0, "rotationCenterY": 10.0 }
              ],
              "sounds": [], "volume": 100.0, "layerOrder": 1, "visible": true,
              "x": 0.1, "y": 0.0, "size": 100.0, "direction": 33.3, "draggable": false,
              "rotationStyle": "all around", "disabled": false, "status": "SHOW", "disguisedBlocks": []
            }
          ],
          "monitors": [
            { "id": "", "mode": "slider", "opcode": "data_variable", "params": { "VARIABLE": "score 分数" },
              "spriteName": null, "value": "0.1", "width": 0.0, "height": 0.0, "x": 166.5, "y": 125.0, "dx": 0.5, "dy": 0.5,
              "visible": true, "sliderMin": -5, "sliderMax": 20, "isDiscrete": false },
            { "id": "", "mode": "list", "opcode": "data_listcontents", "params": { "LIST": "items" },
              "spriteName": null, "value": ["1", "two", "", "三"], "width": 100.0, "height": 200.0,
              "x": 166.5, "y": 125.0, "dx": 0.5, "dy": 0.5, "visible": true },
            { "id": "", "mode": "large", "opcode": "motion_xposition", "params": {},
              "spriteName": "Cat", "value": "-12", "width": 0.0, "height": 0.0, "x": 166.5, "y": 125.0, "dx": 0.5, "dy": 0.5,
              "visible": false, "sliderMin": 0, "sliderMax": 100, "isDiscrete": true },
            { "id": "", "mode": "default", "opcode": "looks_costumenumbername", "params": { "NUMBER_NAME": "name" },
              "spriteName": "Dog", "value": "", "width": 0.0, "height": 0.0, "x": 166.5, "y": 125.0, "dx": 0.5, "dy": 0.5,
              "visible": true, "sliderMin": 0, "sliderMax": 100, "isDiscrete": true },
            { "id": "", "mode": "default", "opcode": "robot_distance", "params": { "PORT": "1" }, "spriteName": null, "value": 3 }
          ],
          "extensions": ["robot", "pen"],
          "meta": { "semver": "3.0.0", "vm": "0.2.0", "agent": "Tessary" },
          "album": { "title": "Mine" }
        }
        """.Replace("PNG", NameOf(PngFile, "")[..^1]).Replace("SVG", NameOf(SvgFile, "")[..^1]).Replace("WAV", NameOf(WavFile, "")[..^1]));
}
